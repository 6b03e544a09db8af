#include "base/localisation/localization_manager.h"

#include "engine/files/folder.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

namespace Orvex {

void LocalizationManager::OnCreated() {
  if (_instance && _instance.Get() != this) {
    GetWorld().Destroy(Owner());
    return;
  }
  _instance = this;
  GetWorld().Scenes.KeepAcrossScenes(Owner());
}

int32_t LocalizationManager::Load(const Engine::Folder& folder, std::string_view filePath) {
  return Load(folder.Read(filePath));
}

std::string LocalizationManager::GetLocalizedValue(std::string_view key) {
  constexpr std::string_view BLANKS = " \r\n\t";
  const size_t first = std::min(key.find_first_not_of(BLANKS), key.size());
  const size_t last = key.find_last_not_of(BLANKS);
  return _data.GetLocalizedValue(std::string(key.substr(first, last + 1 - first)));
}

}  // namespace Orvex
