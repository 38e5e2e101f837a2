// A queue for several threads; each single call is safe.
#pragma once

#include <deque>
#include <mutex>
#include <stdexcept>
#include <vector>

// Wraps a deque so that each public method does its work under one lock. Several calls together
// are not one step: after Count another thread may take the last element, and Dequeue then throws.
template <class T>
class ConcurrentQueue {
public:
    ConcurrentQueue() = default;
    explicit ConcurrentQueue(const std::vector<T>& elements) : queue(elements.begin(), elements.end()) {}

    int Count() const {
        return With([&] { return int(queue.size()); });
    }
    // These two throw when it is empty.
    T Peek() const {
        return With([&] { return Head(); });
    }
    T Dequeue() {
        return With([&] {
            T head = Head();
            queue.pop_front();
            return head;
        });
    }
    void Enqueue(T element) {
        With([&] { queue.push_back(std::move(element)); });
    }
    void Clear() {
        With([&] { queue.clear(); });
    }
    std::vector<T> CopyToArray() const {
        return With([&] { return std::vector<T>(queue.begin(), queue.end()); });
    }

private:
    // Returns by value, so the result is copied out before the lock is released. The work must not
    // call a public method, as the mutex can't be locked twice by one thread.
    auto With(auto&& work) const {
        std::lock_guard lock(syncLock);
        return work();
    }
    // Call it only within With.
    const T& Head() const { return queue.empty() ? throw std::out_of_range("the queue is empty") : queue.front(); }

    mutable std::mutex syncLock;
    std::deque<T> queue;
};
