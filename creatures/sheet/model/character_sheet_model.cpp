#include "creatures/sheet/model/character_sheet_model.h"

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/creature_upgrade_events.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_leave_conversion.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void CharacterSheetModel::OnEnabled() {
  _listeners.Add(EventDelegate::SetInConversionFlow, [this](bool isIn) { _isInConversionFlow = isIn; });
}

bool CharacterSheetModel::AskToLeaveConversion() const {
  if (_isInConversionFlow) PopupManager::Instance().Show(PopupLeaveConversion::POPUP_ID);
  return _isInConversionFlow;
}

void CharacterSheetModel::SetData(const Ptr<Zal::CreatureStaticData>& species) {
  const PlayerSave& player = PlayerSave::Instance();
  CreatureStaticData = species;
  Rarity = species->Rarity();
  Attributes = species->GetAttribute(0);
  const Ptr<Creature> owned = player.GetOwnedCreature(*species);
  IsCreatureOwned = bool(owned);
  IsCreatureDiscovered = !owned && player.GetDiscoveredCreature(*species);
  IsHybrid = species->IsHybrid();
  IsHybridAvaliable = player.IsHybridAvaliable(*species);
  IsCreatureInSanctuary = owned && RunningGame::Current().IsInSanctuary(owned->CreatureDataId);
  const std::vector<Ptr<Zal::Recipe>> recipes = DataManager::Instance().GetRecipeFor(*species);
  Recipe = recipes.empty() ? nullptr : recipes.front();
}

Ptr<Creature> CharacterSheetModel::FindCreature() const {
  const PlayerSave& player = PlayerSave::Instance();
  if (!CreatureStaticData) return nullptr;
  const Ptr<Creature> owned = player.GetOwnedCreature(*CreatureStaticData);
  return owned ? owned : player.GetDiscoveredCreature(*CreatureStaticData);
}

}  // namespace Zal
