#include "persistence/Network.h"

#include "engine/core/Type.h"

namespace persistence {

class AuthController;
class AuthDispatcher;
class GameController;
class GameDispatcher;
class ProfileController;
class ProfileSaver;
class UserLoginService;

TypeList NetworkClasses() {
    return TypeList()
        .Add<AuthDispatcher, AuthController, GameDispatcher, GameController>()
        .Add<ProfileSaver, ProfileController, UserLoginService>();
}

}  // namespace persistence
