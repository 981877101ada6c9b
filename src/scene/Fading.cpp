#include "scene/Fading.h"

#include "engine/motion/Tween.h"

void scene::Fade(Object* object, bool shown, bool animated) {
    if (!object) {
        return;
    }
    KillTweens(*object);
    if (!animated) {
        object->alpha = shown ? 1 : 0;
        object->SetActive(shown);
        return;
    }
    if (!object->ActiveSelf()) {
        object->alpha = 0;
        object->SetActive(true);
    }
    Tween(FadeTo(*object, shown ? 1 : 0, fadeSeconds, Ease::Linear)).OnEnd([object, shown] {
        object->SetActive(shown);
    });
}
