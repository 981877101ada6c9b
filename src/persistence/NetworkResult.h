#pragma once

#include "engine/core/EnumName.h"

#include <utility>

namespace persistence {

// How an exchange with the game server ended.
enum class NetworkResult { NotSet, Ok, InvalidSession, ServerInternalError, UnknownError };
constexpr EnumName networkResultNames[] = {
    {"NotSet", 0}, {"Ok", 1}, {"InvalidSession", 2}, {"ServerInternalError", 3}, {"UnknownError", 4}};
constexpr std::span<const EnumName> NamesOf(NetworkResult) { return networkResultNames; }

// Only 200 is a success. 0 stands for no answer.
NetworkResult GetResult(int httpStatus);

// The server's answer. Its data is empty unless the exchange was a success.
template<class T>
struct DataResult {
    DataResult(NetworkResult result) : networkResult(result) {}
    DataResult(T answer, NetworkResult result) : data(std::move(answer)), networkResult(result) {}

    bool Success() const { return networkResult == NetworkResult::Ok; }

    T data{};
    NetworkResult networkResult;
};

}  // namespace persistence
