// Runs all benchmarks and prints each beside the plainest code that does the same work: NAME and NAMEPlain.
#include <benchmark/benchmark.h>

#include <cstdio>
#include <map>
#include <string>
#include <vector>

#include "bench/Playing.h"

namespace {

// Collects the results of all benchmarks and prints them as one table at the end. ReportRuns
// converts each time to milliseconds and sorts it into results or plain; Finalize then joins the
// two by name. Waiting until the end lets a pair be registered in either order.
class Comparison : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            if (run.error_occurred) std::printf("%s: %s\n", run.benchmark_name().c_str(), run.error_message.c_str());
            bool byTheClock = !run.run_name.time_type.empty();  // what waits for the disk, or measured itself
            // The multiplier is the number of units in a second: 2,500,000 ns / 1e9 * 1e3 is 2.5
            // ms.
            double milliseconds = (byTheClock ? run.GetAdjustedRealTime() : run.GetAdjustedCPUTime()) /
                                  benchmark::GetTimeUnitMultiplier(run.time_unit) * 1e3;
            std::string name = run.run_name.function_name + (run.run_name.args.empty() ? "" : "/" + run.run_name.args);
            if (name.ends_with("Plain"))
                plain[name.substr(0, name.size() - 5)] = milliseconds;
            else
                results.push_back({name, milliseconds, run.counters, run.report_label});
        }
    }
    void Finalize() override {
        std::printf("%-44s %10s %10s %7s\n", "", "ours", "plain", "times");
        for (const Result& each : results) {
            std::printf("%-44s %7.3f ms", each.name.c_str(), each.milliseconds);
            // Zero stands for no counterpart, and the columns are then left out. Otherwise 6 ms
            // beside 2 ms gives 3.0.
            double times = plain.contains(each.name) ? each.milliseconds / plain[each.name] : 0;
            if (times > 0) std::printf(" %7.3f ms %7.1f", plain[each.name], times);
            if (auto worst = each.counters.find("worst"); worst != each.counters.end() && worst->second > 0)
                std::printf("  worst %7.3f ms", double(worst->second));
            std::printf("%s%s\n", each.label.empty() ? "" : "  ", each.label.c_str());
        }
    }

private:
    struct Result {
        std::string name;
        double milliseconds;
        benchmark::UserCounters counters;
        std::string label;
    };
    std::vector<Result> results;
    std::map<std::string, double> plain;
};

}  // namespace

int main(int count, char** arguments) {
    // PlayAlone does not return, so a process started this way runs no benchmarks.
    if (count == 4 && std::string(arguments[1]) == "--play") PlayAlone(arguments[2], arguments[3]);
    benchmark::Initialize(&count, arguments);
    Comparison comparison;
    benchmark::RunSpecifiedBenchmarks(&comparison);
}
