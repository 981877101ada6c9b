#pragma once

class Scope;
class TypeList;

namespace app {

class Engine;
struct Platform;

// Fills the scope of the whole run. The engine and the device stay with the caller.
void InstallApplication(Scope& scope, Engine& engine, const Platform& platform);

TypeList ApplicationClasses();  // the classes that live there; all others belong to a level

}  // namespace app
