#include "features/sanctuaries/popups/popup_sanctuary_select_dino_to_add.h"

#include "base/values/units_of_time.h"
#include "commands/sanctuaries/caring_rules.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Ptr;

namespace {

int64_t AllowedCount() {
  const auto levels = DataManager::Instance().Data.SanctuaryLevel.Get();
  return levels ? levels->GetAllowedCreatureCountByPlayerLevel() : 0;
}

// What stands across the card; a tap says it in a whole sentence.
std::string ShortReason(const Creature& creature, const std::string& error) {
  if (error == "IDS_CREATURE_IN_TEAM") return Localize("IDS_SANCTUARY_CARD_IN_TEAM");
  if (error == "IDS_CREATURE_ALREADY_IN_SANCTUARY") return Localize("IDS_SANCTUARY_CARD_AWAY");
  if (error != "IDS_CANT_CARE_SANCTUARY_PLAYER_LEVEL") return "";
  return Localize("IDS_SANCTUARY_CARD_LEVEL", {creature.Data->SanctuaryCreatureData.Get()->LevelInteraction});
}

}  // namespace

void PopupSanctuarySelectDinoToAdd::Describe(Fields& fields) {
  ChooseCreaturePopup::Describe(fields);
  fields("_selectionText", _selectionText);
  fields("_addButton", _addButton);
}

void PopupSanctuarySelectDinoToAdd::ArrangeTemplate() {
  Arrange(*_selectionText, *_addButton);
  StyleLabel(*_selectionText, 40, Engine::TextAlignment::Centre);
}

std::string PopupSanctuarySelectDinoToAdd::CreatureUnselectableErrorText(const Creature& creature) {
  if (SanctuaryManager::GetPlayerCreaturesInSanctuaryCount() >= AllowedCount())
    return "IDS_TOOLTIP_MAX_CREATURE_SANCTUARY";
  const auto habits = creature.Data ? creature.Data->SanctuaryCreatureData.GetNoWarning() : nullptr;
  if (habits && !habits->IsPlayerLevelHighEnoughToInteract()) return "IDS_CANT_CARE_SANCTUARY_PLAYER_LEVEL";
  if (PlayerSave::Instance().IsCreatureInAnyBlockSanctuaryDeck(creature)) return "IDS_CREATURE_IN_TEAM";
  if (SanctuaryManager::IsCreatureInSanctuary(creature)) return "IDS_CREATURE_ALREADY_IN_SANCTUARY";
  return "";
}

std::string PopupSanctuarySelectDinoToAdd::Invitation() {
  if (SanctuaryManager::GetPlayerCreaturesInSanctuaryCount() >= AllowedCount())
    return Localize("IDS_SANCTUARY_NO_MORE");
  const PlayerSave& player = PlayerSave::Instance();
  bool isAnyInTeam = false, canSwap = false;  // teams stay as large as they are
  for (const Ptr<Creature>& creature : player.OwnedCreatures()) {
    canSwap |= !player.IsCreatureInAnyBlockSanctuaryDeck(*creature) &&
               !SanctuaryManager::IsCreatureInSanctuary(*creature);
    const std::string error =
        CaringRules::CanLiveThere(*creature) ? CreatureUnselectableErrorText(*creature) : "none";
    if (error.empty()) return Localize("IDS_SANCTUARY_EMPTY");
    isAnyInTeam |= error == "IDS_CREATURE_IN_TEAM";
  }
  if (!isAnyInTeam) return Localize("IDS_SANCTUARY_EMPTY");
  if (canSwap) return Localize("IDS_SANCTUARY_ALL_IN_TEAMS");
  // The next ones join the team until it is full.
  const size_t owned = player.OwnedCreatures().size(),
               team = player.GetCreaturesInDeck(CreatureDeckContextId::PVP).size();
  return Localize("IDS_SANCTUARY_NEEDS_ANOTHER", {owned + CreatureDeck::MAX_CREATURE_PER_DECK - team + 1});
}

void PopupSanctuarySelectDinoToAdd::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_SANCTUARY_NAME"));
  SetLabel(*_addButton, Localize("IDS_SANCTUARY_PLACE"));
  _addButton->SetInteractable(false);
  _listeners.Add(_addButton->Clicked, this, &PopupSanctuarySelectDinoToAdd::OnRequestClicked);
  _listeners.Add(_picker->Picked, this, &PopupSanctuarySelectDinoToAdd::OnPicked);
  _picker->OnCardShown = [](CreaturePickerCard& card) {
    const Ptr<Creature>& creature = card.GetCreature();
    if (!creature) return;
    card.Card().SanctuaryIcon->Owner().SetActive(SanctuaryManager::IsCreatureInSanctuary(*creature));
    const std::string error = CreatureUnselectableErrorText(*creature);
    if (!error.empty()) card.Forbid(ShortReason(*creature, error));
  };
  ShowDescription();
}

void PopupSanctuarySelectDinoToAdd::ShowDescription() {
  const int64_t away = SanctuaryManager::GetPlayerCreaturesInSanctuaryCount(), allowed = AllowedCount();
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  const int32_t hours = settings ? settings->DinoMaxTimeToStaySecond / Orvex::SECONDS_PER_HOUR : 0;
  _description->SetText(
      Localize("IDS_CREATURE_PLACEMENT_LIMIT_DESC", {away, allowed, std::max<int64_t>(allowed - away, 0),
                                                     hours > 0 ? std::to_string(hours) : std::string("<1")}));
}

// Those that can stay there come first.
void PopupSanctuarySelectDinoToAdd::OnFirstFrame() {
  CreaturePicker::Creatures eligible;
  for (const Ptr<Creature>& creature : PlayerSave::Instance().OwnedCreatures()) {
    if (CaringRules::CanLiveThere(*creature)) eligible.push_back(creature);
  }
  _picker->Show({{.Title = "", .Creatures = std::move(eligible), .Rank = [](const Creature& creature) {
                    return CreatureUnselectableErrorText(creature).empty() ? 0 : 1;
                  }}});
}

void PopupSanctuarySelectDinoToAdd::OnPicked(const Ptr<Creature>& creature) {
  const std::string error = CreatureUnselectableErrorText(*creature);
  if (!error.empty())
    return ToasterNotificationCenter::Instance().PostLocalizedText(Localize(error, {AllowedCount()}));
  _selected = creature;
  _picker->MarkChosen(creature);
  const auto kind = creature->Data->CreatureClass();
  _selectionText->SetText(Localize(creature->Data->LocalizedKeyName) +
                          (kind ? " · " + Localize(kind->NameLocId) : ""));
  _addButton->SetInteractable(true);
}

void PopupSanctuarySelectDinoToAdd::OnRequestClicked() {
  if (SanctuaryManager::Instance().IsRequestingStorage())
    return ToasterNotificationCenter::Instance().Post("IDS_ERROR_SERVERRESPONSE");
  const Ptr<Creature> chosen = std::exchange(_selected, nullptr);
  ClosePopup();
  if (chosen) EventDelegate::FireSanctuaryDinoToAddSelect(chosen);
}

}  // namespace Zal
