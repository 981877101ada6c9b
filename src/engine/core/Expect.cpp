#include "engine/core/Expect.h"

#include <string>

void Fail(const char* sentence) { throw Fault(sentence); }

void Fail(const std::string& sentence) { throw Fault(sentence); }
