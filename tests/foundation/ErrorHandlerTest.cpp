#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "foundation/ErrorHandler.h"
#include "foundation/LogExceptionProcessor.h"

#include <gmock/gmock.h>

using namespace foundation;

namespace {

using Lines = std::vector<std::string>;

Promise<> FailInTheThirdStep(Lifetime&, Clock& clock) {
    co_await clock.Frames(1);
    co_await clock.Frames(1);
    try {
        throw std::logic_error("inner");
    } catch (...) {
        std::throw_with_nested(std::runtime_error("outer"));
    }
}

Promise<> Outer(Lifetime& life, Clock& clock) { co_await FailInTheThirdStep(life, clock); }

Promise<> CountFrames(Lifetime&, Clock& clock, int& frames) {
    for (;; ++frames) {
        co_await clock.Frames(1);
    }
}

UnhandledError Error(const char* text) { return {std::make_exception_ptr(std::runtime_error(text)), "here"}; }

class ErrorHandlerTest : public testing::Test {
protected:
    // Writes down each error that it is given, then does what the error's text says.
    struct Processor : IExceptionProcessor {
        Processor(ErrorHandlerTest& test, std::string called) : owner(test), name(std::move(called)) {}

        Promise<bool> ProcessException(UnhandledError error) override {
            const std::string text = TextOf(error.exception);
            owner.seen.push_back(name + " " + text);
            if (text == "wait") {
                co_await owner.clock.Frames(1);
            } else if (text == "throw") {
                owner.errors.Process(Error("later"));
                throw std::logic_error("clumsy");
            }
            co_return text == "stop";
        }

        ErrorHandlerTest& owner;
        std::string name;
        Lifetime life;
    };

    LogCapture console;
    Clock clock;
    Lines seen;
    Processor first{*this, "first"};
    Processor second{*this, "second"};
    ErrorHandler errors;
    Lifetime life;
};

TEST_F(ErrorHandlerTest, PassesErrorsOnInTheOrderOfPriorities) {
    errors.RegisterProcessor(second, 5);
    errors.RegisterProcessor(first, 1);
    EXPECT_EQ(errors.GetProcessor<LogExceptionProcessor>(), nullptr);
    EXPECT_EQ(errors.GetProcessor<Processor>(), &first);
    errors.onErrorProcessFinished.Subscribe(
        life, [this](const UnhandledError& error) { seen.push_back("done " + TextOf(error.exception)); });
    errors.Process(Error("stop"));
    errors.Process(Error("wait"));
    errors.Process(Error("go"));
    EXPECT_EQ(seen, (Lines{"first stop", "done stop", "first wait"}));
    clock.Step(0);
    clock.Step(0);
    EXPECT_EQ(seen, (Lines{"first stop", "done stop", "first wait", "second wait", "done wait", "first go",
                           "second go", "done go"}));
}

TEST_F(ErrorHandlerTest, TellsThatAProcessorThrewWhenTheOthersAreDone) {
    errors.RegisterProcessor(first);
    errors.RegisterProcessor(second);
    try {
        errors.Process(Error("throw"));
        FAIL();
    } catch (const ErrorHandlerProcessorException&) {
        EXPECT_EQ(TextOf(std::current_exception()), "Error in processing\n  clumsy");
    }
    EXPECT_EQ(seen, (Lines{"first throw", "first later", "second later"}));
}

TEST_F(ErrorHandlerTest, LogsOneRecordForAFailureWithOthersInside) {
    LogExceptionProcessor log;
    errors.RegisterProcessor(log, 1);
    Outer(life, clock);
    int frames = 0;
    CountFrames(life, clock, frames);
    for (int frame = 0; frame < 5; ++frame) {
        clock.Step(0);
        EndFrame();
    }
    EXPECT_EQ(frames, 5);
    const Lines lines = console.Take();
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_THAT(lines[0], testing::MatchesRegex("Exception: \\[ErrorHandling\\] runtime_error occured\n"
                                                "Message: outer\nStacktrace:\n.*Outer.*\n"
                                                "\tMessage: inner\n\tStacktrace:\n\t\n"));
}

}  // namespace
