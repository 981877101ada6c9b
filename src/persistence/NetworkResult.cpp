#include "persistence/NetworkResult.h"

namespace persistence {

NetworkResult GetResult(int httpStatus) {
    switch (httpStatus) {
        case 200:
            return NetworkResult::Ok;
        case 401:
            return NetworkResult::InvalidSession;
        case 500:
            return NetworkResult::ServerInternalError;
        default:
            return NetworkResult::UnknownError;
    }
}

}  // namespace persistence
