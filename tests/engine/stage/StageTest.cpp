#include "engine/core/Log.h"
#include "engine/stage/Layout.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "engine/stage/Stage.h"

#include <gmock/gmock.h>

#include <string>

namespace {

std::string heard;

class Recorder : public Component {
public:
    explicit Recorder(std::string name) : _name(std::move(name)) {}

private:
    void Created() override { Hear("created"); }
    void Enabled() override { Hear("enabled"); }
    void Disabled() override { Hear("disabled"); }
    void Start() override { Hear("start"); }
    void Destroyed() override { Hear("destroyed"); }
    void Update(float) override { Hear("update"); }
    void Hear(const char* what) { heard += _name + " " + what + "; "; }

    std::string _name;
};

struct Marker final : Component {};

class Smoking final : public Component {
    void Destroyed() override {
        for (int puff = 0; puff < 9; ++puff) {
            Owner().Parent()->AddChild("puff").Add<Recorder>("puff");
        }
    }
};

struct Grasping final : Component {
    explicit Grasping(Object& wanted) : _wanted(wanted) {}
    void Destroyed() override { _wanted.SetParent(Owner()); }

private:
    Object& _wanted;
};

class StageTest : public testing::Test {
protected:
    StageTest() : scene(stage.OpenScene("Game", Stage::Load::Alone)) { heard.clear(); }

    // The components hear nothing until the whole view enters the stage.
    Object& EnterView() {
        std::unique_ptr<Object> window = stage.Construct("window");
        Object& made = *window;
        window->Add<Recorder>("window");
        Object& hidden = stage.Enter(stage.Construct("hidden"), made);
        hidden.Add<Recorder>("hidden");
        hidden.SetActive(false);
        Object& shown = stage.Enter(stage.Construct("shown"), made);
        shown.Add<Recorder>("shown");
        return stage.Enter(std::move(window), scene.ui);
    }

    std::string Heard() { return std::exchange(heard, ""); }

    Stage stage;
    Scene& scene;
};

TEST_F(StageTest, CallsComeInTheStatedOrder) {
    Object& window = EnterView();
    EXPECT_EQ(Heard(), "window created; hidden created; shown created; window enabled; shown enabled; ");
    stage.Update(0);
    EXPECT_EQ(Heard(), "window start; shown start; window update; shown update; ");
    window.FindObject("hidden")->SetActive(true);
    window.SetActive(false);
    window.SetActive(false);
    EXPECT_EQ(Heard(), "hidden enabled; window disabled; hidden disabled; shown disabled; ");
    Destroy(window);
    EXPECT_EQ(Heard(), "window destroyed; hidden destroyed; shown destroyed; ");
}

TEST_F(StageTest, ReferencesReadAsNullFromTheDestroyCallOn) {
    Object& window = EnterView();
    const Ref<Object> shown(window.FindObject("shown"));
    const Ref<Recorder> recorder(shown->Find<Recorder>());
    Destroy(window);
    EXPECT_FALSE(shown);
    EXPECT_EQ(recorder.Get(), nullptr);
    EXPECT_TRUE(scene.ui.Children().empty());
    stage.FreeDestroyed();
    EXPECT_FALSE(shown);
}

// Switching something off in Created, or destroying it in any call, must neither repeat a call nor touch
// freed memory.
TEST_F(StageTest, CallsMayChangeTheTree) {
    class Meddler : public Component {
        void Created() override {
            Owner().FindObject("shown")->SetActive(false);
            Owner().FindObject("shown")->SetActive(true);
        }
        void Start() override { Destroy(Owner()); }
    };
    std::unique_ptr<Object> view = stage.Construct("view");
    view->Add<Meddler>();
    Object& shown = stage.Enter(stage.Construct("shown"), *view);
    shown.Add<Recorder>("shown");
    stage.Enter(std::move(view), scene.ui);
    EXPECT_EQ(Heard(), "shown created; shown enabled; ");
    stage.Update(0);
    EXPECT_EQ(Heard(), "shown disabled; shown destroyed; ");
}

TEST_F(StageTest, AComponentMayDestroyAnotherObjectWithItself) {
    struct Owner : Component {
        explicit Owner(Object& object) : owned(object) {}
        ~Owner() override { Destroy(*owned); }
        Ref<Object> owned;
    };
    Object& figure = scene.world.AddChild("figure");
    figure.Add<Recorder>("figure");
    scene.ui.AddChild("window").Add<Owner>(figure);
    Destroy(*scene.ui.FindObject("window"));
    stage.FreeDestroyed();
    Heard();
    stage.Update(0);
    EXPECT_EQ(Heard(), "");
}

TEST_F(StageTest, KeptObjectsSurviveTheNextScene) {
    const Ref<Object> music(scene.ui.AddChild("music"));
    const Ref<Object> window(scene.ui.AddChild("window"));
    stage.KeepAcrossScenes(*music);
    stage.OpenScene("Next", Stage::Load::Alone);
    EXPECT_TRUE(music);
    EXPECT_FALSE(window);
}

TEST_F(StageTest, ObjectsCanBeAlignedFoundAndDestroyed) {
    Object& field = scene.world.AddChild("field");
    field.place.position = {10, 5};
    field.rotation = 90;
    field.scale = {2, 2};
    Object& inner = field.AddChild("inner");
    Object& other = scene.world.AddChild("other");
    other.place.position = {3, 4};
    other.rotation = 30;
    other.scale = {3, 3};
    AlignAs(inner, other);
    EXPECT_NEAR((inner.WorldPosition() - Vec2{3, 4}).Length(), 0, .001f);
    EXPECT_NEAR(inner.WorldRotation(), 30, .001f);
    EXPECT_EQ(inner.scale, Vec2(1, 1));
    CopyPRS(inner, other);
    EXPECT_EQ(inner.scale, Vec2(3, 3));

    other.Add<Recorder>("other");
    EXPECT_EQ(FindObjectsOfTypeAll<Recorder>(stage).size(), 1u);
    EXPECT_TRUE(GetExistingComponent<Recorder>(scene.world, "other"));
    LogCapture log;
    EXPECT_FALSE(GetExistingComponent<Recorder>(field, "inner"));
    EXPECT_THAT(log.Take(),
                testing::ElementsAre("Error: field: required component or child object not found: "
                                     "'inner'.Recorder"));
    const Ref<Object> objects[] = {nullptr, field};
    SetActive(objects, false);
    EXPECT_FALSE(field.ActiveSelf());
    DestroyAllChildren(scene.world, [&](Object& child) { return &child == &field; });
    EXPECT_EQ(scene.world.Children().size(), 1u);
    DestroyAllChildren(scene.world);
    EXPECT_TRUE(scene.world.Children().empty());
}

TEST_F(StageTest, ObjectsStandBesideOthersAndOnWholeUnits) {
    Object& row = scene.world.AddChild("row");
    for (const char* name : {"a", "b", "c"}) {
        row.AddChild(name);
    }
    Object& cow = scene.world.AddChild("cow");
    cow.place.position = {1.6f, 2.5f};
    const std::tuple<const char*, const char*, bool, const char*> cases[] = {
        {"a", "c", true, "bac"}, {"a", "c", false, "bca"}, {"b", "a", true, "cba"}, {"a", "c", false, "cab"}};
    for (const auto& [moved, target, isBefore, expected] : cases) {
        SetTransformAfterOrBefore(*row.FindObject(moved), *row.FindObject(target), isBefore);
        std::string order;
        for (const std::unique_ptr<Object>& child : row.Children()) {
            order += child->name;
        }
        EXPECT_EQ(order, expected);
    }
    SetTransformAfterOrBefore(cow, *row.FindObject("b"), true);
    EXPECT_EQ(cow.SiblingIndex(), 2);
    RoundPosition(row, true);
    EXPECT_EQ(cow.WorldPosition(), Vec2(2, 2));

    EXPECT_EQ(EngineName(GetOrAddComponent<Marker>(cow)), "/row/cow (Marker)");
    GetOrAddComponent<Marker>(cow);
    EXPECT_EQ(ChildrenOfType<Marker>(scene.world, false).size(), 0u);
    EXPECT_EQ(ChildrenOfType<Marker>(scene.world, true).size(), 1u);
}

TEST_F(StageTest, AnObjectCanKeepItsPlaceOnTheScreenUnderANewParent) {
    Object& cart = scene.world.AddChild("cart");
    cart.place.position = {10, 5};
    cart.scale = {2, 2};
    Object& load = scene.world.AddChild("load");
    load.place.position = {14, 9};
    load.SetParent(cart, Object::Keep::World);
    EXPECT_EQ(load.place.position, Vec2(2, 2));
    EXPECT_EQ(load.WorldPosition(), Vec2(14, 9));
    EXPECT_EQ(load.Path(), "/cart/load");
}

TEST_F(StageTest, KeepAcrossScenesKeepsThePlaceOnTheScreen) {
    const auto arrange = [this] {
        for (const Scene* one : stage.Scenes()) {
            Layout({}).Arrange(one->ui, {-100, -200, 200, 400});
        }
    };
    arrange();
    Object& window = scene.ui.AddChild("window");
    window.place.lower = window.place.upper = {1, 1};
    window.place.size = {40, 20};
    Object& music = window.AddChild("music");
    music.place = Place::Fill();
    music.place.inset = {10, 0, 0, 0};
    stage.KeepAcrossScenes(music);
    arrange();
    EXPECT_EQ(Bounds(music.ToRoot(), music.Bounds()), Rect(90, 190, 30, 20));
}

TEST_F(StageTest, ComponentsAddedToADestroyedObjectAreNeverCalled) {
    Object& train = scene.ui.AddChild("train");
    train.AddChild("engine").Add<Smoking>();
    train.AddChild("wagon");
    Destroy(train);
    stage.FreeDestroyed();
    stage.Update(0);
    EXPECT_EQ(Heard(), "");
}

TEST_F(StageTest, WhatMovesIntoADyingObjectGoesWithIt) {
    Object& coin = scene.ui.AddChild("coin");
    coin.Add<Recorder>("coin");
    Object& train = scene.ui.AddChild("train");
    train.Add<Grasping>(coin);
    Heard();
    Destroy(train);
    stage.FreeDestroyed();
    stage.Update(0);
    EXPECT_EQ(Heard(), "coin disabled; coin destroyed; ");
}

}  // namespace
