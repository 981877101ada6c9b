#include "Player.h"

#include <benchmark/benchmark.h>

#include <string_view>

// `--once` only shows that all of it works: its figures mean nothing.
int main(int count, char** arguments) {
    const bool once = count == 2 && std::string_view(arguments[1]) == "--once";
    if (count == 1 || once) {
        MeasurePlayer(once);
    }
    char shortest[] = "--benchmark_min_time=0";
    if (once) {
        arguments[1] = shortest;
    }
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}
