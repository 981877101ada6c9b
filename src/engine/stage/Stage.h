#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/Object.h"
#include "engine/stage/Stepper.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// One loaded scene. Each of its three roots is seen by a camera of its own; they are drawn in this order.
struct Scene {
    std::string name;
    Object& world;    // the valley, in world units
    Object& ui;       // windows and counters, in the logical units of the screen
    Object& overlay;  // effects above all windows
};

class Assets;
class Sounds;
class TextField;
struct Cameras;
struct Looks;

// Everything that exists on the screen, and the order in which it is updated.
class Stage {
public:
    Stage();
    ~Stage();
    Stage(const Stage&) = delete;

    // An empty scene, to be filled by its loader. `Alone` first destroys all others, except what was kept.
    enum class Load { Alone, Added };
    Scene& OpenScene(std::string_view name, Load load);
    void CloseScene(Scene& scene);
    const std::vector<Scene*>& Scenes() const { return _open; }  // the first holds what is kept across scenes
    Scene* FindScene(std::string_view name) const;
    Signal<Scene&> sceneOpened;  // raised by the loader through SceneFilled, once the scene has its content
    void SceneFilled(Scene& scene) { sceneOpened.Raise(scene); }

    // Moves an object out of reach of scene changes, in front of the same part of all other scenes.
    void KeepAcrossScenes(Object& object);

    // A view under construction hears nothing until it enters. Then all of it gets Created, and what is
    // active gets Enabled.
    std::unique_ptr<Object> Construct(std::string_view name);
    Object& Enter(std::unique_ptr<Object> object, Object& parent);

    // Acts at once: references into the subtree read as null, Disabled and Destroyed run inside the call.
    // Only the memory waits for the end of the frame, so that code can destroy the object it belongs to and
    // finish.
    void Destroy(Object& object);

    // Shared by all components on the stage.
    Assets* assets = nullptr;
    const Looks* looks = nullptr;
    Sounds* sounds = nullptr;
    const Cameras* cameras = nullptr;
    Vec2 window{1, 1};  // its size in pixels
    int backStops = 0;  // see BackStop
    Ref<TextField> writtenIn;

    Signal<bool> frontChanges;            // a modal window comes or goes; true: it is new to the player
    Signal<std::string_view> linkTapped;  // in a text: the address to open
    Signal<std::string_view> refused;     // by a button that can't be used: the sound it makes then

    StepList animators;
    StepList tweens;

    void Update(float deltaTime);  // calls Start first where that is still to come
    void LateUpdate(float deltaTime);
    void LayoutDone();     // tells the components, after a layout that changed any size
    void FreeDestroyed();  // at the end of the frame

private:
    friend Object;
    friend Component;

    struct Loaded;

    void Created(Object& object);
    void RefreshEnabled(Object& object);
    static void SetEnabled(Component& component, bool enabled);
    static void Keep(Object& object, Object& from, Object& to);
    void Bury(std::unique_ptr<Object> object);
    static void Forget(Object& object, std::vector<std::shared_ptr<Component>>& components);

    std::vector<std::unique_ptr<Loaded>> _scenes;
    std::unique_ptr<Loaded> _kept;
    std::vector<Scene*> _open;            // the scenes of both
    std::vector<Component*> _components;  // in order of creation; dead ones stay until the frame ends
    std::vector<std::unique_ptr<Object>> _destroyed;
};

inline void Destroy(Object& object) { object.OnStage().Destroy(object); }
