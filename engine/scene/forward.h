#pragma once

namespace Engine {

class Clock;
class Component;
class Routine;
class RoutineHandle;
class Scene;
class SceneObject;
class World;
class WorldObject;
template <class T>
class Ref;
template <class T>
class Template;

}  // namespace Engine
