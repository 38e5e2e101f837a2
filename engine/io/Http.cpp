/*
 * Fetches web addresses with libcurl, either blocking in Fetch or on a worker through Get. During
 * the transfer curl calls back into Transfer, which hands each piece to the receiver or collects
 * it, and asks whether the workers are to end. Status and length are read before the first piece
 * goes on, or after the transfer when no body came. Get then posts the finished answer to the main
 * thread.
 */
#include "engine/io/Http.h"

#include <curl/curl.h>

#include "engine/io/MainThread.h"

namespace {

constexpr long connectSeconds = 20, standstillSeconds = 30;

// Lives on Fetch's stack for one transfer; curl holds a plain pointer to it, so it must not move
// while the transfer runs.
struct Transfer {
    const HttpRequest& request;
    HttpAnswer answer;
    CURL* curl;
    bool stopped = false;

    void ReadHead() {
        // A status other than 0 means the head is known already, so this can be called for each
        // piece and once more at the end.
        if (answer.status != 0) return;
        long status = 0;
        curl_off_t length = -1;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        curl_easy_getinfo(curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        answer.status = int(status);
        answer.length = length;
    }

    static size_t Take(char* bytes, size_t, size_t count, void* self) {
        Transfer& transfer = *static_cast<Transfer*>(self);
        transfer.ReadHead();
        std::string_view piece(bytes, count);
        // The body of an error goes to the answer even when there is a receiver: a 404 page must
        // not end up in the file being downloaded.
        if (!transfer.request.receive || transfer.answer.status >= 400)
            transfer.answer.body += piece;
        else if (!transfer.request.receive(transfer.answer, piece)) {
            // Returning less than count makes curl abort with a write error; the flag lets Fetch
            // tell this from a real failure.
            transfer.stopped = true;
            return 0;
        }
        return count;
    }
    // Anything but 0 makes curl give up the transfer.
    static int AskWhetherToGoOn(void*, curl_off_t, curl_off_t, curl_off_t, curl_off_t) { return Worker::IsEnding(); }
};

}  // namespace

HttpAnswer Http::Fetch(const HttpRequest& request) {
    // A static local is set up once, even when several workers get here first at the same moment.
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    CURL* curl = ready == CURLE_OK ? curl_easy_init() : nullptr;
    Transfer transfer{request, {}, curl};
    if (!curl) {
        transfer.answer.error = "the network can't be used";
        return transfer.answer;
    }
    char reason[CURL_ERROR_SIZE] = "";
    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 10L);
    // Keeps curl from using signals for its timeouts, which don't go together with several
    // threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, reason);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, connectSeconds);
    // Less than 1 byte per second for standstillSeconds on end counts as standing still.
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, standstillSeconds);
    // Seconds become milliseconds, 2.5 giving 2500; 0 sets no limit for curl.
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    // What this machine serves itself no proxy finds.
    if (request.url.starts_with("http://127.0.0.1")) curl_easy_setopt(curl, CURLOPT_NOPROXY, "*");
    // 500 becomes "500-", from that byte to the end. curl copies the text, so the temporary may
    // go.
    if (request.from > 0) curl_easy_setopt(curl, CURLOPT_RANGE, (std::to_string(request.from) + "-").c_str());
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &Transfer::Take);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, &Transfer::AskWhetherToGoOn);
    // curl calls the progress function only when progress isn't switched off.
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);

    CURLcode code = curl_easy_perform(curl);
    transfer.ReadHead();
    // Asked first, because curl reports a stopped transfer as an error too.
    if (transfer.stopped)
        transfer.answer.error = "stopped";
    else if (code != CURLE_OK)
        transfer.answer.error = *reason ? reason : curl_easy_strerror(code);
    else if (transfer.answer.status >= 400)
        transfer.answer.error = fmt::format("HTTP status {}", transfer.answer.status);
    curl_easy_cleanup(curl);
    return std::move(transfer.answer);
}

void Http::Get(HttpRequest request, Callback<const HttpAnswer&> done) {
    Worker::Run([request = std::move(request), done = std::move(done)]() mutable {
        HttpAnswer answer = Fetch(request);
        MainThread::Post([answer = std::move(answer), done = std::move(done)] { done(answer); });
    });
}
