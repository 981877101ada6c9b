#include "engine/core/Clock.h"
#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "shell/GameModulesService.h"

#include <gmock/gmock.h>

#include <map>

using namespace shell;

namespace {

std::string bound;
std::map<char, char> followed;  // the first comes after the second

TypeList Modules();
TypeList FollowedBy(char name) {
    return followed.contains(name) ? TypeList().Add(*Modules().Find({&followed[name], 1})) : TypeList();
}

template<char name, ModuleScope its = ModuleScope::Static, bool isDisabled = false>
class Module final : public IModuleInstaller {
public:
    static constexpr Traits traits{
        .scope = its, .after = [] { return FollowedBy(name); }, .disabled = isDisabled};
    void Bind(Scope&) override { bound += name; }
};

TypeList Modules() {
    static const Type modules[] = {
        Class<Module<'A'>>("A"),
        Class<Module<'B'>>("B"),
        Class<Module<'C'>>("C"),
        Class<Module<'D', ModuleScope::Dynamic>>("D"),
        Class<Module<'E', ModuleScope::Static, true>>("E"),
    };
    TypeList list;
    for (const Type& module : modules) {
        list.Add(module);
    }
    return list;
}

TEST(GameModules, RunInTheOrderOfTheTableUnlessOneFollowsAnother) {
    const std::pair<std::map<char, char>, std::string_view> cases[] = {
        {{}, "ABC"},
        {{{'A', 'C'}}, "BCA"},
        {{{'A', 'B'}, {'B', 'C'}}, "CBA"},
        {{{'A', 'B'}, {'B', 'A'}},
         "Error resolving dependency graph for modules in Static: Cyclic connections found!"},
        {{{'A', 'D'}},
         "Cannot find required module 'D' for [Static/A] (must be IModuleInstaller of same scope (Static)!)"},
    };
    for (const auto& [following, expected] : cases) {
        LogCapture log;
        bound.clear();
        followed = following;
        try {
            Scope scope("application");
            GameModulesService(Modules()).Bind(ModuleScope::Static, scope);
        } catch (const Fault& fault) {
            bound = fault.what();
        }
        EXPECT_EQ(bound, expected);
        EXPECT_EQ(log.Take().front(), "Warning: E module disabled!");
    }
}

class AssetsModuleInitializer final : public IModuleInitializer {
public:
    static constexpr Traits traits{.scope = ModuleScope::Dynamic};
    explicit AssetsModuleInitializer(Clock& clock) : _clock(clock) {}
    Promise<> Initialize() override { return _clock.Real(1); }

private:
    Clock& _clock;
};

class SaveModuleInitializer final : public IModuleInitializer {
public:
    static constexpr Traits traits{.scope = ModuleScope::Dynamic};
    Promise<> Initialize() override { throw std::runtime_error("the disk is full"); }
};

TEST(GameModules, AreInitialisedOneAfterTheOtherUntilOneFails) {
    const Type assets = Class<AssetsModuleInitializer>("Toy.AssetsModuleInitializer").Needs<Clock>();
    const Type save = Class<SaveModuleInitializer>("Toy.SaveModuleInitializer");
    GameModulesService modules(TypeList().Add(assets).Add(save));
    Clock clock;
    Scope level("level");
    level.Give(clock);
    modules.Bind(ModuleScope::Dynamic, level);

    LogCapture log;
    const Promise<> done = modules.Initialize(ModuleScope::Dynamic);
    EXPECT_TRUE(done.Pending());
    clock.Step(1);
    EXPECT_TRUE(done.Failed());
    EXPECT_THAT(log.Take(),
                testing::ElementsAre("Log: [Modules] Initialize [Dynamic/Assets]",
                                     "Log: [Modules] Initialize [Dynamic/Save]",
                                     "Error: [Modules] Error initializing [Dynamic/Save]: the disk is full"));
}

}  // namespace
