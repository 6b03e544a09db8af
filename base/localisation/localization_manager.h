// Answers every lookup of a text by its key, in the player's language. One lives at a time, across all
// scenes; a second one removes itself. Main thread only.
#pragma once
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
  bool ContainsKey(const std::string& key) const { return _data.ContainsKey(key); }

  LocalizationCollection& Layers() { return _data; }

 private:
  void OnCreated() override;

  static inline Engine::Ref<LocalizationManager> _instance;

  LocalizationCollection _data;
};

}  // namespace Orvex
