// Answers every lookup of a text by its key, in the player's language. One lives at a time, across all
// scenes; a second one destroys itself, and the object that it is on. Main thread only.
#pragma once
#include <functional>

#include "base/localisation/localization_collection.h"
#include "engine/scene/component.h"

namespace Engine {
class Folder;
}

namespace Orvex {

class LocalizationManager : public Engine::Component {
 public:
  // None before there is one.
  static Engine::Ref<LocalizationManager> GetInstance() { return _instance; }

  // Each answers the id of the new layer, or throws and adds none: FileError, FormatError.
  int32_t Load(std::string_view json) { return _data.Add(Localization::Parse(json)); }
  int32_t Load(const Engine::Folder& folder, std::string_view filePath);
  bool Unload(int32_t id) { return _data.Remove(id); }
  void UnloadAll() { _data.Clear(); }

  // The text of a key, without blanks and line breaks around the key.
  std::string GetLocalizedValue(std::string_view key);
  bool ContainsKey(const std::string& key) const {
    return _data.ContainsKey(_keyTransform ? _keyTransform(key) : key);
  }
  // Changes keys before ContainsKey looks for them; none leaves them as they are.
  void SetKeyTransform(std::function<std::string(const std::string&)> transform) {
    _keyTransform = std::move(transform);
  }

  LocalizationCollection& Layers() { return _data; }

 private:
  void OnCreated() override;

  static inline Engine::Ref<LocalizationManager> _instance;

  LocalizationCollection _data;
  std::function<std::string(const std::string&)> _keyTransform;
};

}  // namespace Orvex
