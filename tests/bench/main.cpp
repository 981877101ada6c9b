#include "Player.h"

#include <benchmark/benchmark.h>

#include <cstdio>
#include <string_view>

// `--once` only shows that all benchmarks work: its figures mean nothing.
int main(int count, char** arguments) {
    const bool once = count == 2 && std::string_view(arguments[1]) == "--once";
    const bool isWhole = count == 1 || once;
    char shortest[] = "--benchmark_min_time=0";
    if (once) {
        arguments[1] = shortest;
    }
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) {
        std::fputs("./play bench [--once], or some of the benchmarks: --benchmark_filter=NAME\n", stderr);
        return 1;
    }
    if (isWhole) {
        MeasurePlayer(once);
    }
    benchmark::RunSpecifiedBenchmarks();
}
