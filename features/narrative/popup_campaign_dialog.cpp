#include "features/narrative/popup_campaign_dialog.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/tutorial_battle_data.h"
#include "engine/interface/layout_element.h"
#include "events/battle_tutorial_events.h"
#include "events/campaign_events.h"
#include "features/tutorials/ftue.h"
#include "social/player_variables.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr size_t MOST_CREATURES = 3, MOST_ABILITIES = 2;

// A dialog about classes also names them.
void ShowCreature(CreatureCard& card, const CreatureStaticData& species,
                  CampaignNPCDialogData::PrefabType layout) {
  const auto creatureClass = species.CreatureClass();
  const bool isNamed = creatureClass && layout == CampaignNPCDialogData::PrefabType::ClassWheel;
  card.ShowSpecies(species, CardLook::Owned);
  card.ClassIcon->SetCreatureClass(creatureClass, true);
  card.ShowLine(isNamed ? CreatureCard::Line::Level : CreatureCard::Line::None);
  if (isNamed) card.LevelText->SetText(Localize(creatureClass->NameLocId));
}

// What the tutorial explains, as analysts know it.
void Track(CampaignNPCDialogData::PrefabType layout) {
  using enum CampaignNPCDialogData::PrefabType;
  if (layout == ClassWheel) FTUE::Instance().TrackSubStep("class_breakdown");
  if (layout == TwoCreature) FTUE::Instance().TrackSubStep("class_explanation");
}

// The ability's own text unless the dialog has one.
std::string Word(const std::string& key, const std::string& ownKey) {
  return Localize(key.empty() ? ownKey : key);
}

}  // namespace

void DialogAbility::Describe(Fields& fields) {
  fields("_icon", _icon);
  fields("_title", _title);
  fields("_description", _description);
}

void DialogAbility::Show(const CampaignDialogAbilityWrapper& ability) {
  const Ptr<AbilityStaticData> record = ability.Ability.GetOrDefault();
  _icon->LoadImageFromBundle(ability.CustomisedIcon.GetOr(record->GetAbilityIcon()));
  _title->SetText(Word(ability.AbilityTitleTextId, record->Name));
  _description->SetText(Word(ability.AbilityDescTextId, record->ShortDescription));
}

void PopupCampaignDialog::OpenPopup(const Ptr<Parameters>& parameters) {
  if (parameters && parameters->hasParam(NARRATIVE_DATA))
    return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::LogError("Cant Open \"PopupCampaignDialogPlaceholder\" Popup INVALID parameters");
}

void PopupCampaignDialog::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_characterIcon", _characterIcon);
  fields("_mainText", _mainText);
  fields("_creatures", _creatures, Engine::Count{MOST_CREATURES});
  fields("_abilities", _abilities, Engine::Count{MOST_ABILITIES});
  fields("_continueButton", _continueButton);
  fields("_closeButton", _closeButton);
}

void PopupCampaignDialog::ArrangeTemplate() {
  Popup::ArrangeTemplate();
  _characterIcon->Owner().Add<Engine::LayoutElement>().Prefer({300, 300});  // a portrait, not a symbol
}

void PopupCampaignDialog::OnEnabled() {
  Popup::OnEnabled();
  _listeners.Add(_continueButton->Clicked, this, &PopupCampaignDialog::TapToContinue);
  _listeners.Add(_closeButton->Clicked, this, &PopupCampaignDialog::CloseDialog);
  SetBackAction([this] { CloseDialog(); });
}

void PopupCampaignDialog::SetPopupParameters(const Parameters& parameters) {
  const auto narrative = parameters.getParam(NARRATIVE_DATA);
  _dialogs = narrative ? narrative->DialogList : std::vector<Ptr<CampaignNPCDialogData>>();
  std::erase(_dialogs, nullptr);
  _current = 0;
  if (parameters.hasParam(CLOSE_BUTTON)) _closeButton->Owner().SetActive(parameters.getParam(CLOSE_BUTTON));
  if (_dialogs.empty()) return ClosePopup();
  Show(*_dialogs.front());
}

void PopupCampaignDialog::Show(const CampaignNPCDialogData& dialog) {
  Track(dialog.prefabType);
  _title->Owner().SetActive(!dialog.TitleTextId.empty());
  if (!dialog.TitleTextId.empty()) _title->SetText(Localize(dialog.TitleTextId));
  _mainText->SetText(FillVariables(Localize(dialog.MainTextId)));
  const auto character = dialog.CharacterSprite.GetNoWarning();
  const bool isSomebodySeen = character && dialog.prefabType != CampaignNPCDialogData::PrefabType::PlainText;
  _characterIcon->Owner().SetActive(isSomebodySeen);
  if (isSomebodySeen) _characterIcon->LoadImageFromBundle(*character);
  for (size_t i = 0; i < _creatures.size(); i++) {
    const auto species = i < dialog.Creatures.size() ? dialog.Creatures[i].Get() : nullptr;
    _creatures[i]->Owner().SetActive(bool(species));
    if (species) ShowCreature(*_creatures[i], *species, dialog.prefabType);
  }
  for (size_t i = 0; i < _abilities.size(); i++) {
    const auto ability = i < dialog.AbilityList.size() ? dialog.AbilityList[i] : nullptr;
    _abilities[i]->Owner().SetActive(bool(ability));
    if (ability) _abilities[i]->Show(*ability);
  }
  SetLabel(*_continueButton, Localize(_current + 1 < _dialogs.size() ? "IDS_CONTINUE" : "IDS_DIALOG_DONE"));
}

void PopupCampaignDialog::TapToContinue() {
  if (_current + 1 < _dialogs.size()) return Show(*_dialogs[++_current]);
  LogWrapper::Log("All dialogs were shown, will display the objective popup");
  if (const Action done = std::exchange(Done, nullptr)) done();
  ClosePopup();
  EventDelegate::FirePopupCampaignDialogShown();
  EventDelegate::FireTutorialBattleActionEvent({TutorialBattleActionId::DialogCompleted}, false);
}

void PopupCampaignDialog::CloseDialog() {
  ClosePopup();
  EventDelegate::FireGoBackToSagaMap();
}

}  // namespace Zal
