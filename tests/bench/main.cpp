#include "Player.h"

#include <benchmark/benchmark.h>

int main(int count, char** arguments) {
    if (count == 1) {
        MeasurePlayer();
    }
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}
