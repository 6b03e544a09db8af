// Scenes: groups of root objects that load and unload together, one beside another or one instead of all
// others.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "engine/tasks/task.h"

namespace Engine {

class Scene {
 public:
  Scene(World& world, std::string name) : _world(world), _name(std::move(name)) {}
  const std::string& Name() const { return _name; }
  World& GetWorld() const { return _world; }

  // A new object without parent, active once the scene is built.
  SceneObject& AddRoot(std::string name);
  std::vector<SceneObject*> Roots() const;

 private:
  friend class Copier;
  friend class Scenes;
  friend class SceneObject;
  friend class Templates;
  friend class World;
  World& _world;
  std::string _name;
  // Objects of a scene that is being built, and of templates, run no hooks.
  bool _isLive = true;
  std::vector<std::unique_ptr<SceneObject>> _roots;
};

enum class LoadMode {
  Single,   // instead of all others; objects that are kept across scenes stay
  Additive  // beside the others
};

class Scenes {
 public:
  explicit Scenes(World& world);
  ~Scenes();

  // Says what a scene of this name holds. Loading builds it anew each time.
  void Define(const std::string& name, std::function<void(Scene&)> build);
  bool IsDefined(const std::string& name) const { return _definitions.contains(name); }
  // Builds the scenes that aren't defined; without it they can't be loaded.
  std::function<void(Scene&)> BuildMissing;
  // Of all scenes that are defined, sorted.
  std::vector<std::string> Names() const;
  // What is loaded of it stays.
  void Undefine(const std::string& name) { _definitions.erase(name); }

  // Loads after the call, in this frame or the next. The scene's objects are created and enabled when Loaded is
  // raised and the task ends. The task fails with ArgumentError for an unknown scene, else with what building throws.
  Task<Scene*> Load(const std::string& name, LoadMode mode);
  // Unloads as late as that. Unloading what isn't loaded ends at once.
  Task<> Unload(const std::string& name);

  Event<Scene&, LoadMode> Loaded;
  Event<const std::string&> Unloaded;
  Event<Scene&> ActiveChanged;

  // The loaded scenes in the order of loading, without the one of kept objects.
  std::vector<Scene*> All() const;
  Scene* Find(const std::string& name) const;
  // New root objects go to the active scene: the first one loaded, unless another was set.
  Scene& Active() const { return *_active; }
  void SetActive(Scene& scene);
  // Keeps a root object, with all below it, when its scene is unloaded.
  void KeepAcrossScenes(SceneObject& root);
  bool IsKeptAcrossScenes(const SceneObject& object) const { return &object.GetScene() == _kept.get(); }

 private:
  friend class World;
  void FinishLoads();
  void FinishLoad(const std::string& name, LoadMode mode, TaskSource<Scene*> done);
  void UnloadNow(Scene& scene);
  void KeepOneLoaded();
  std::vector<Scene*> AllWithKept() const;

  World& _world;
  std::unordered_map<std::string, std::function<void(Scene&)>> _definitions;
  std::unique_ptr<Scene> _kept;
  std::vector<std::unique_ptr<Scene>> _loaded;
  Scene* _active = nullptr;
  std::vector<std::function<void()>> _pending;
};

}  // namespace Engine
