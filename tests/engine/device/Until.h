#pragma once

#include "engine/core/Frame.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

// Ends frame after frame until the condition holds, while the network or another thread does its work.
template<class F>
void Until(const F& condition) {
    const auto start = std::chrono::steady_clock::now();
    while (!condition()) {
        ASSERT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(20));
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        EndFrame();
    }
}
