// The models and cards of a species, in its usual look and in its skins.
#include <algorithm>

#include "core/logging/log_handler.h"
#include "data/framework/running_game.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/creatures/character_sheet_static_data.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/drone_creature_static_data.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/map/radar_creature_static_data.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

// The model of a skin for a part of the game, and what to report when the skin has none.
struct SkinModel {
  TemplateLink CreatureSkinData::* Model;
  const char* MissingMessage;
};

std::optional<SkinModel> GetSkinModel(CreatureType view) {
  switch (view) {
    case CreatureType::Lab:
      return SkinModel{&CreatureSkinData::LabTemplate, "Missing Lab Prefab in skin "};
    case CreatureType::Battle:
      return SkinModel{&CreatureSkinData::BattleTemplate, "Missing Battle Prefab in skin "};
    case CreatureType::Sanctuary:
      return SkinModel{&CreatureSkinData::SancTemplate, "Missing Sanctuary Prefab in skin "};
    default:
      return std::nullopt;
  }
}

}  // namespace

AssetIdentifier CreatureStaticData::GetUsualAsset(CreatureType view) const {
  switch (view) {
    case CreatureType::Battle:
      return Battle()->BattleTemplate();
    case CreatureType::Drone:
      return DroneCreature()->DroneTemplate();
    case CreatureType::Radar:
      return RadarCreature()->RadarTemplate();
    case CreatureType::Sanctuary:
      return SanctuaryCreature()->SanctuaryTemplate();
    default:
      return CharacterSheet()->GetCharacterSheetTemplate();
  }
}

AssetIdentifier CreatureStaticData::GetCreatureSkinAsset(CreatureType view) const {
  return GetCreatureSkinAsset(RunningGame::Current().ChosenSkin(*this), view);
}

AssetIdentifier CreatureStaticData::GetCreatureSkinAsset(const std::string& skinId, CreatureType view) const {
  const auto model = GetSkinModel(view);
  const bool isListed = Engine::Contains(SkinList, skinId, &Link::Guid);
  if (!model || skinId.empty() || !isListed || RunningGame::Current().AreSkinsSwitchedOff()) {
    return GetUsualAsset(view);
  }
  const Ptr<CreatureSkinData> skin = GetCreatureSkin(skinId);
  if (const auto asset = skin ? ((*skin).*model->Model).GetNoWarning() : std::nullopt) return *asset;
  Logger().LogWarning(model->MissingMessage + skinId + " on " + DevName);
  return GetUsualAsset(view);
}

Ptr<CreatureSkinData> CreatureStaticData::GetCreatureSkin() const {
  return GetCreatureSkin(RunningGame::Current().ChosenSkin(*this));
}

Ptr<CreatureSkinData> CreatureStaticData::GetCreatureSkin(const std::string& skinId) const {
  const auto skin = std::ranges::find(SkinList, skinId, &Link::Guid);
  return skinId.empty() || skin == SkinList.end() ? nullptr : skin->Get();
}

AssetIdentifier CreatureStaticData::GetCreatureSkinIcon() const {
  return GetCreatureSkinIcon(RunningGame::Current().ChosenSkin(*this));
}

AssetIdentifier CreatureStaticData::GetCreatureSkinIcon(const std::string& skinId) const {
  if (skinId.empty() || RunningGame::Current().AreSkinsSwitchedOff()) return GetIcon();
  const Ptr<CreatureSkinData> skin = GetCreatureSkin(skinId);
  if (const auto card = skin ? skin->SkinCard.GetNoWarning() : std::nullopt) return *card;
  if (skin) {
    Logger().LogWarning("Missing icon in skin " + skinId + " on " + DevName);
  } else {
    Logger().LogError("Couldnt find skin with id: " + skinId + " on " + DevName);
  }
  return GetIcon();
}

}  // namespace Zal
