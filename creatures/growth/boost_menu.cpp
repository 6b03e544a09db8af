#include "creatures/growth/boost_menu.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/roster/boosts.h"
#include "core/prefs/dont_show_again_cache.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/growth/boost_popups.h"
#include "creatures/growth/up_sale.h"
#include "creatures/sheet/parts/sheet_stats.h"
#include "creatures/stats/aep_helper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/features/unlockable_data.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "events/creature_sheet_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/resource_manager.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/top_bar_buttons.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

using BoostType = AepTierData::AttributeType;

namespace {

constexpr std::string_view TIP_IS_KNOWN = "boosttip";

// For as long as the game runs.
struct BoostTip {
  bool IsRead = false;
};

int64_t AmountOf(int32_t resource) { return ResourceManager::Instance().GetCurrencyAmount(resource); }

void SetButton(const Engine::Ref<Engine::Button>& button, bool isShown, const std::string& label) {
  button->Owner().SetActive(isShown);
  SetLabel(*button, label);
}

void Say(const Engine::Ref<Engine::Text>& text, const std::string& words) {
  text->Owner().SetActive(!words.empty());
  text->SetText(words);
}

void PlaySoundOf(BoostType attribute, bool isMax) {
  if (attribute == BoostType::Attack) EventDelegate::FirePlayAepAttackSound(isMax);
  if (attribute == BoostType::Health) EventDelegate::FirePlayAepHealthSound(isMax);
  if (attribute == BoostType::Speed) EventDelegate::FirePlayAepSpeedSound(isMax);
}

}  // namespace

void CharacterSheetAep::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_notice", _notice);
  fields("_current", _current);
  fields("_next", _next);
  fields("_total", _total);
  fields("_upgradeButton", _upgradeButton);
  fields("_packButton", _packButton);
  fields("_allLevelsButton", _allLevelsButton);
  fields("_refundButton", _refundButton);
  fields("_refundAllButton", _refundAllButton);
  fields("_continueButton", _continueButton);
  fields("_neverAgainButton", _neverAgainButton);
  fields("_closeButton", _closeButton);
  fields("_unlocking", _unlocking, Engine::OnSameObject{});
}

// Beside the title stands the button that closes.
void CharacterSheetAep::ArrangeTemplate() {
  _title->Owner().Add<Engine::LayoutElement>().MinHeight = 100;
  _title->Alignment = Engine::TextAlignment::Centre;
}

// --- Opening and closing

// The section isn't active when it is to open.
void CharacterSheetAep::OnCreated() {
  _listeners.Add(EventDelegate::OpenCharactersheetAepEvent, this, &CharacterSheetAep::Open);
}

void CharacterSheetAep::OnEnabled() {
  _open = OpenPanel([this] { Close(); }, &EventDelegate::FireForceCloseAepMenuEvent);
  _listeners.Add(EventDelegate::ForceCloseAepMenuEvent, this, &CharacterSheetAep::Close);
  _listeners.Add(_closeButton->Clicked, this, &CharacterSheetAep::Close);
  _listeners.Add(_upgradeButton->Clicked, [this] { Start(Upgrade()); });
  _listeners.Add(_allLevelsButton->Clicked, [this] { AepInfosController::OpenPopup(_attribute); });
  _listeners.Add(_refundButton->Clicked, [this] { AepRefundController::OpenPopup(_attribute, false); });
  _listeners.Add(_refundAllButton->Clicked, [this] { AepRefundController::OpenPopup(_attribute, true); });
  const auto endTip = [this] {
    GetWorld().Get<BoostTip>().IsRead = true;
    Refresh(CharacterSheetModel::Instance());
  };
  _listeners.Add(_continueButton->Clicked, endTip);
  _listeners.Add(_neverAgainButton->Clicked, [endTip] {
    DontShowAgainCache::SetEntry(TIP_IS_KNOWN);
    endTip();
  });
  _listeners.Add(_packButton->Clicked, this, &CharacterSheetAep::OfferPack);
  _listeners.Add(EventDelegate::CurrenciesChanged,
                 [this](const auto&) { Refresh(CharacterSheetModel::Instance()); });
  _listeners.Add(EventDelegate::SpendAEPOnCreatureDone, this, &CharacterSheetAep::OnUpgraded);
  _listeners.Add(EventDelegate::UnlockedEvent,
                 [this](Unlockable) { Refresh(CharacterSheetModel::Instance()); });
}

void CharacterSheetAep::OnDisabled() { _open = {}; }

void CharacterSheetAep::Open(BoostType attribute) {
  if (_unlocking->CanExecute()) _unlocking->Execute();
  _attribute = attribute;
  Owner().SetActive(Refresh(CharacterSheetModel::Instance()));
}

// A tab that the player taps leaves the sheet first, and then closes what lies over it.
bool CharacterSheetAep::IsOnSheet() {
  if (!GameStateController::IsValid()) return true;
  const GameStateController& states = GameStateController::Instance();
  return states.IsInCurrentState(GameState::CharacterSheet) && states.GetNextState() == GameState::None;
}

void CharacterSheetAep::Close() {
  _attribute = BoostType::Invalid;
  Owner().SetActive(false);
  EventDelegate::FireCloseCharactersheetAepEvent();
  if (!IsOnSheet()) return;
  // As it was before.
  const bool hasDna = !RunningGame::Current().IsSwitchedOff("generic_dna");
  EventDelegate::FireSetTopBarLayout(hasDna ? TopBarLayout::GenericDnas : TopBarLayout::Currencies,
                                     hasDna ? CharacterSheetModel::Instance().CreatureStaticData : nullptr);
}

// --- What is shown

std::string CharacterSheetAep::FindNotice(const CharacterSheetModel& sheet) const {
  if (!UnlockManager::Instance().IsUnlocked(Unlockable::AEPs)) {
    const auto config = GetConfiguration<UnlockableConfiguration>();
    return Localize("IDS_UNLOCK_STATBOOSTS",
                    {config ? config->GetUnlockableRequiredLevel(Unlockable::AEPs) : 0});
  }
  if (sheet.IsCreatureInSanctuary)
    return Localize("IDS_CANNOT_UPGRADE_IN_SANCTUARY", {CreatureWays::TimeUntilHome(sheet.FindCreature())});
  return "";
}

bool CharacterSheetAep::Refresh(const CharacterSheetModel& sheet) {
  const Ptr<Creature> creature = sheet.IsCreatureOwned ? sheet.FindCreature() : nullptr;
  if (!creature || std::ranges::find(AEPHelper::BOOSTED, _attribute) == std::end(AEPHelper::BOOSTED)) {
    return false;
  }
  const std::string notice = FindNotice(sheet);
  const bool isFirst =
      notice.empty() && !GetWorld().Get<BoostTip>().IsRead && !DontShowAgainCache::HasEntry(TIP_IS_KNOWN);
  const bool isOpen = notice.empty() && !isFirst;
  const int64_t tokens = AmountOf(AEPHelper::GetResetTokenResource(_attribute));
  _title->SetText(Localize(NameOfBoost(_attribute)) + "\n<size=70%>" +
                  Localize("IDS_BOOST_RESETS_HELD", {tokens}) + "</size>");
  Say(_notice, isFirst ? Localize("IDS_BOOST_TIP") : notice);
  SetButton(_continueButton, isFirst, Localize("IDS_CONTINUE"));
  SetButton(_neverAgainButton, isFirst, Localize("IDS_DONT_SHOW_AGAIN"));
  for (const auto& text : {_current, _next, _total}) text->Owner().SetActive(isOpen);
  for (const auto& button :
       {_upgradeButton, _packButton, _allLevelsButton, _refundButton, _refundAllButton}) {
    button->Owner().SetActive(isOpen);
  }
  if (!isOpen) return true;
  ShowLevels(*creature);
  ShowButtons(*creature);
  return true;
}

void CharacterSheetAep::ShowLevels(const Creature& creature) {
  const StatLook& look = StatLook::Of(StatOf(_attribute));
  const Stats stats = CreatureHelper::CalculateStats(creature);
  const AepStats& stat = _attribute == BoostType::Attack   ? static_cast<const AepStats&>(stats.AttackStat)
                         : _attribute == BoostType::Health ? static_cast<const AepStats&>(stats.HealthStat)
                                                           : static_cast<const AepStats&>(stats.SpeedStat);
  const auto textOf = [&](int32_t level, float value) {
    return (level > 0 ? Localize("IDS_AEP_TIER", {level}) + ": " : "") + look.TextOf(value);
  };
  _current->SetText(textOf(stat.Level, ValueOf(stats, look.Stat)));
  _current->Colour = stat.IsMaxLevel ? AEPHelper::ColorMaxAep : Engine::Colour();
  const int32_t next = stat.Level + 1;
  _next->SetText(stat.IsMaxLevel ? Localize("IDS_MAX_LEVEL") : textOf(next, stat.NextAep));
  _next->Colour =
      AEPHelper::ColourOf(next, stat.IsMaxLevel || AEPHelper::IsMaxLevel(_attribute, next), false);
  ShowTotalOfBoosts(*_total, creature);
}

void CharacterSheetAep::ShowButtons(const Creature& creature) {
  const TierLevelInformation boost = CreatureHelper::GetBoost(creature, _attribute);
  const bool isMax = boost.PointsForNextLevel == TierLevelInformation::MAX;
  const int64_t held = AmountOf(AEPHelper::GetAepResource(_attribute));
  SetButton(_upgradeButton, !isMax,
            Localize("IDS_BOOST_UPGRADE", {TextOfNumber(held), TextOfNumber(boost.PointsForNextLevel)}));
  const AepLevelLimit limit = AEPHelper::GetCreatureAepLevelLimit(creature);
  // At the limit the button says why it can't be used.
  _upgradeButton->SetInteractable(limit.Current >= limit.Max || held >= boost.PointsForNextLevel);
  SetButton(_packButton, !isMax && limit.Current < limit.Max && held < boost.PointsForNextLevel,
            Localize("IDS_BOOST_PACK"));
  SetButton(_allLevelsButton, true, Localize("IDS_BOOST_TABLE"));
  SetButton(_refundButton, boost.Level > 0, Localize("IDS_BOOST_REFUND"));
  const bool hasToken = AmountOf(AEPHelper::GetResetTokenResource(_attribute)) > 0;
  SetButton(_refundAllButton, boost.Level > 0 && hasToken, Localize("IDS_BOOST_REFUND_ALL"));
}

// --- Buying

void CharacterSheetAep::OfferPack() {
  const Ptr<Creature> creature = CharacterSheetModel::Instance().FindCreature();
  const int64_t needed = CreatureHelper::GetBoost(*creature, _attribute).PointsForNextLevel;
  OfferBoosts(_attribute, needed - AmountOf(AEPHelper::GetAepResource(_attribute)));
}

Engine::Routine CharacterSheetAep::Upgrade() {
  const Ptr<Creature> creature = CharacterSheetModel::Instance().FindCreature();
  const AepLevelLimit limit = AEPHelper::GetCreatureAepLevelLimit(*creature);
  if (limit.Current >= limit.Max) {
    const auto config = GetConfiguration<AepConfigurationData>();
    const bool canGrow = config && creature->Level < config->MaxAepBoostLevel;
    std::string text = Localize(canGrow ? "IDS_BOOST_LIMIT_DESC" : "IDS_BOOST_LIMIT_REACHED_DESC");
    for (const BoostType boost : AEPHelper::BOOSTED) {
      const int32_t level = CreatureHelper::GetBoost(*creature, boost).Level;
      text += "\n" + Localize(NameOfBoost(boost)) + ": " + Localize("IDS_AEP_TIER", {level});
    }
    Tooltip::Show(*_upgradeButton, "", text);
    co_return;
  }
  _upgradeButton->SetInteractable(false);
  SpendAEPOnCreature_Request request;
  request.CreatureId = creature->CreatureDataId;
  request.AEPGuid = GuidOfBoost(_attribute);
  request.Amount = CreatureHelper::GetBoost(*creature, _attribute).PointsForNextLevel;
  const auto answer = co_await Ask(request);
  if (HasSucceeded(answer)) co_return;
  TellWhyBoostsStay(answer);
  Refresh(CharacterSheetModel::Instance());
}

void CharacterSheetAep::OnUpgraded(const Ptr<Creature>& creature) {
  const bool isMax =
      CreatureHelper::GetBoost(*creature, _attribute).PointsForNextLevel == TierLevelInformation::MAX;
  EventDelegate::FireAepTriggerAnimAndVfxEvent(_attribute, isMax);
  PlaySoundOf(_attribute, isMax);
  EventDelegate::FireUpdateAepTierTextEvent();
}

}  // namespace Zal
