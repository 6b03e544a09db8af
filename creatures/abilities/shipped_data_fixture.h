// For tests: the data and the texts that ship with the game, in one language.
#pragma once
#include "base/localisation/authored_texts.h"
#include "base/localisation/localization_manager.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

namespace Zal {

inline void LoadShippedData(Engine::World& world, const std::string& language) {
  const Engine::Folder& package = world.Get<Engine::Directories>().Package;
  static const DataManagerRequiredData DELIVERED(MakeAuthoredUnits(DataFiles(package)));
  DataManager::Instance().InitializeFromServer(DELIVERED, nullptr, DataLoad::Full);
  auto& texts = world.AddObject("Texts").Add<Orvex::LocalizationManager>();
  texts.Load(Orvex::JsonValue(Orvex::AuthoredTexts(package).Read(language)).ToJson());
}

}  // namespace Zal
