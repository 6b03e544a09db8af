#include "engine/scene/scene.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

// A listener that fails doesn't keep a scene from being loaded or unloaded.
template <class... Arguments>
void Tell(const Event<Arguments...>& event, std::type_identity_t<Arguments>... arguments) {
  try {
    event.Raise(arguments...);
  } catch (...) {
    LogCaught("Engine", "A listener of the scenes failed: ");
  }
}

}  // namespace

SceneObject& Scene::AddRoot(std::string name) {
  SceneObject& root = *_roots.emplace_back(std::make_unique<SceneObject>(*this, std::move(name)));
  root.UpdateActive();
  return root;
}

std::vector<SceneObject*> Scene::Roots() const {
  std::vector<SceneObject*> roots;
  roots.reserve(_roots.size());
  for (const auto& root : _roots) roots.push_back(root.get());
  return roots;
}

Scenes::Scenes(World& world) : _world(world), _kept(std::make_unique<Scene>(world, "Kept across scenes")) {
  _active = _loaded.emplace_back(std::make_unique<Scene>(world, "Start")).get();
}
Scenes::~Scenes() = default;

void Scenes::Define(const std::string& name, std::function<void(Scene&)> build) {
  _definitions[name] = std::move(build);
}

std::vector<std::string> Scenes::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, _] : _definitions) names.push_back(name);
  std::ranges::sort(names);
  return names;
}

Task<Scene*> Scenes::Load(const std::string& name, LoadMode mode) {
  TaskSource<Scene*> done;
  if (!IsDefined(name) && !BuildMissing) {
    done.SetFailure(ArgumentError("There is no scene \"" + name + "\"."));
    return done.GetTask();
  }
  _pending.push_back([this, name, mode, done] { FinishLoad(name, mode, done); });
  return done.GetTask();
}

void Scenes::FinishLoads() {
  std::vector<std::function<void()>> pending;
  pending.swap(_pending);
  for (const auto& finish : pending) finish();
}

void Scenes::FinishLoad(const std::string& name, LoadMode mode, TaskSource<Scene*> done) {
  std::vector<std::string> replaced;
  if (mode == LoadMode::Single) {
    for (Scene* scene : All()) {
      replaced.push_back(scene->Name());
      UnloadNow(*scene);
    }
  }
  auto loaded = std::make_unique<Scene>(_world, name);
  Scene& scene = *loaded;
  scene._isLive = false;
  _loaded.push_back(std::move(loaded));
  if (!_active) _active = &scene;
  for (const std::string& old : replaced) Tell(Unloaded, old);
  // What is built here belongs here.
  Scene* const active = std::exchange(_active, &scene);
  try {
    const auto definition = _definitions.find(name);
    // Building may define further scenes.
    const std::function<void(Scene&)> build =
        definition == _definitions.end() ? BuildMissing : definition->second;
    if (!build) throw ArgumentError("The scene \"" + name + "\" is gone.");
    build(scene);
    _active = active;
  } catch (...) {
    _active = active;
    UnloadNow(scene);
    KeepOneLoaded();
    done.SetFailure(std::current_exception());
    return;
  }
  scene._isLive = true;
  for (SceneObject* root : scene.Roots()) root->UpdateActive();
  Tell(Loaded, scene, mode);
  if (_active == &scene) Tell(ActiveChanged, scene);
  done.SetResult(&scene);
}

Task<> Scenes::Unload(const std::string& name) {
  TaskSource<> done;
  if (!Find(name)) {
    done.SetResult();
    return done.GetTask();
  }
  _pending.push_back([this, name, done] {
    if (Scene* scene = Find(name)) {
      UnloadNow(*scene);
      KeepOneLoaded();
      Tell(Unloaded, name);
    }
    done.SetResult();
  });
  return done.GetTask();
}

void Scenes::UnloadNow(Scene& scene) {
  // What its objects still add to it while they end never runs.
  scene._isLive = false;
  for (SceneObject* root : scene.Roots()) _world.DestroyNow(*root);
  const auto isIt = [&](const auto& loaded) { return loaded.get() == &scene; };
  const auto place = std::find_if(_loaded.begin(), _loaded.end(), isIt);
  _world._buriedScenes.push_back(std::move(*place));
  _loaded.erase(place);
  if (_active == &scene) _active = _loaded.empty() ? nullptr : _loaded.front().get();
}

// There is always a scene for new objects.
void Scenes::KeepOneLoaded() {
  if (_loaded.empty()) _active = _loaded.emplace_back(std::make_unique<Scene>(_world, "Empty")).get();
}

std::vector<Scene*> Scenes::All() const {
  std::vector<Scene*> scenes;
  for (const auto& scene : _loaded) scenes.push_back(scene.get());
  return scenes;
}

std::vector<Scene*> Scenes::AllWithKept() const {
  std::vector<Scene*> scenes = All();
  scenes.push_back(_kept.get());
  return scenes;
}

Scene* Scenes::Find(const std::string& name) const {
  for (const auto& scene : _loaded) {
    if (scene->Name() == name) return scene.get();
  }
  return nullptr;
}

void Scenes::SetActive(Scene& scene) {
  if (_active == &scene) return;
  _active = &scene;
  ActiveChanged.Raise(scene);
}

void Scenes::KeepAcrossScenes(SceneObject& root) {
  if (root.Parent())
    throw InvalidOperation(root.Path() + " isn't a root object: only those are kept across scenes.");
  if (IsKeptAcrossScenes(root)) return;
  std::unique_ptr<SceneObject> kept = root.TakeFromSiblings();
  root.MoveTo(*_kept);
  _kept->_roots.push_back(std::move(kept));
  // Its scene may not have been live.
  root.UpdateActive();
}

}  // namespace Engine
