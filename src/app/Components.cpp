#include "app/Components.h"

#include "account/Classes.h"
#include "chests/Classes.h"
#include "collections/Classes.h"
#include "events/Classes.h"
#include "gameevents/Classes.h"
#include "managers/Classes.h"
#include "notices/Classes.h"
#include "offers/Classes.h"
#include "quests/Classes.h"
#include "scene/Classes.h"
#include "services/Classes.h"
#include "settings/Classes.h"
#include "shelter/Classes.h"
#include "shop/Classes.h"
#include "towns/Classes.h"
#include "tutorial/Classes.h"
#include "ui/Classes.h"
#include "updates/Classes.h"
#include "welcome/Classes.h"

class Animator;
class BackStop;
class CanvasScaler;
class Director;
class Figure;
class ModalShade;
class ParticleSystem;
class TextField;
class WindowView;

namespace foundation {
class DestroyOnWake;
class DontDestroyObject;
}  // namespace foundation

namespace outside {
class TestVideo;
}

namespace shell {
class CloseableView;
class ForceUpdateView;
class LoaderCanvas;
class LoaderView;
class TitleView;
}  // namespace shell

namespace app {

TypeList Components() {
    return TypeList()
        .Add<Animator, BackStop, CanvasScaler, Director, Figure, ModalShade, ParticleSystem, TextField,
             WindowView>()
        .Add<foundation::DestroyOnWake, foundation::DontDestroyObject>()
        .Add<shell::CloseableView, shell::ForceUpdateView, shell::LoaderCanvas, shell::LoaderView,
             shell::TitleView>()
        .Add(ui::Components())
        .Add(scene::Components())
        .Add(notices::Components())
        .Add(account::Components())
        .Add(welcome::Components())
        .Add(updates::Components())
        .Add(managers::Components())
        .Add(collections::Components())
        .Add(settings::Components())
        .Add(services::Components())
        .Add<outside::TestVideo>()
        .Add(shop::Components())
        .Add(chests::Components())
        .Add(quests::Components())
        .Add(towns::Components())
        .Add(tutorial::Components())
        .Add(offers::Components())
        .Add(gameevents::Components())
        .Add(events::Components())
        .Add(shelter::Components());
}

}  // namespace app
