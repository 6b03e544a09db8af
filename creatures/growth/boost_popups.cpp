#include "creatures/growth/boost_popups.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/roster/boosts.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "creatures/stats/aep_helper.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/layout_element.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/login/end_session.h"
#include "session/player/resource_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using BoostType = AepTierData::AttributeType;

namespace {

constexpr Key<int32_t> ATTRIBUTE = "attribute";
constexpr const char* MARKED = "<#46EBFF>";  // AEPHelper::ColorAep

Ptr<AepTier> TierOf(BoostType attribute) {
  const auto config = GetConfiguration<AepConfigurationData>();
  return config ? config->GetTier(attribute) : nullptr;
}

void Open(std::string_view popup, BoostType attribute, bool usesToken) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ATTRIBUTE, static_cast<int32_t>(attribute));
  parameters->addParam(AepRefundController::IS_REFUNDING_USING_TOKEN, usesToken);
  PopupManager::Instance().Show(popup, parameters);
}

Ptr<Creature> ShownCreature() { return CharacterSheetModel::Instance().FindCreature(); }

// Factors are told as what they add.
std::string TextOf(BoostType attribute, float bonus) {
  return attribute == BoostType::Speed ? Orvex::Format("+{0:0}", bonus)
                                       : InPercent(Orvex::Format("+{0:0.0}", (bonus - 1) * 100));
}

// How far the creature is in each of them can be seen before the tap.
std::string NameWithLevel(BoostType attribute) {
  const Ptr<Creature> creature = ShownCreature();
  const int32_t level = creature ? CreatureHelper::GetBoost(*creature, attribute).Level : 0;
  return Localize(NameOfBoost(attribute)) + "\n<size=70%>" + Localize("IDS_AEP_TIER", {level}) + "</size>";
}

}  // namespace

const char* NameOfBoost(BoostType attribute) { return StatLook::Of(StatOf(attribute)).Name; }

std::string GuidOfBoost(BoostType attribute) {
  const Ptr<AepTier> tier = TierOf(attribute);
  return tier ? tier->AepRessource.Guid : "";
}

EAttributeType StatOf(BoostType attribute) {
  return attribute == BoostType::Attack   ? EAttributeType::Attack
         : attribute == BoostType::Health ? EAttributeType::Health
                                          : EAttributeType::Speed;
}

void ShowTotalOfBoosts(Engine::Text& text, const Creature& creature) {
  constexpr Engine::Colour AT_LIMIT = Engine::Hex(0xFF7A70);
  const AepLevelLimit limit = AEPHelper::GetCreatureAepLevelLimit(creature);
  text.SetText(Localize("IDS_BOOST_TOTAL", {limit.Current, limit.Max}));
  text.Colour = limit.Current < limit.Max ? Engine::Colour() : AT_LIMIT;
}

void TellWhyBoostsStay(const Ptr<Command_Response_Results>& answer) {
  if (!answer) return;
  static const std::map<std::string, const char*> TEXTS = {
      {CommandResults::INPUT_INVALID, "IDS_ERROR_NETWORK_FAIL"},
      {CommandResults::OPERATION_ALREADY_PROCESSED, "IDS_WRITE_ERROR"},
      {CommandResults::FAIL_TO_SPEND_AEP, "IDS_ERROR_INSUFFICIENT_RESOURCE"},
      {CommandResults::NOT_ENOUGH_RESOURCES, "IDS_ERROR_INSUFFICIENT_RESOURCE"},
      {CommandResults::NOT_ENOUGH_LEVEL, "IDS_NOT_ENOUGH_LEVEL"},
      {CommandResults::CREATURE_NOT_ENOUGH_LEVEL, "IDS_NOT_ENOUGH_LEVEL"},
      {CommandResults::NOT_ENOUGH_RESET_TOKEN, "IDS_NOT_ENOUGH_RESET_TOKEN"},
      {CommandResults::UNSYNCHRONIZED_COST, "IDS_ONLINE_OPTION_ERROR_DESC"}};
  const auto text = TEXTS.find(answer->Result);
  EventDelegate::FireShowErrorToaster(text == TEXTS.end() ? "IDS_GENERIC_FAIL_ERROR" : text->second);
  // This client's prices are old.
  if (answer->Result == CommandResults::UNSYNCHRONIZED_COST)
    EndSessionAndReload(ReloadReason::UNSYNCHRONIZED_COST);
}

// --- All levels

void AepInfosController::OpenPopup(AttributeType attribute) { Open(POPUP_ID, attribute, false); }

void AepInfosController::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_totalMessage", _total);
  fields("_group", _group, Engine::OnSameObject{});
  fields("_boostTabs", _boostTabs, Engine::Count{std::size(AEPHelper::BOOSTED)});
  fields("_levels", _levels);
  fields("_closeButton", _closeButton);
}

void AepInfosController::ArrangeTemplate() {
  for (const auto& tab : _boostTabs) {
    tab->Group = _group;
    auto& size = tab->Sibling<Engine::LayoutElement>();
    size.PreferredWidth = 250;  // beside one another
    size.PreferredHeight = 104;
  }
}

void AepInfosController::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  const auto chosen = static_cast<AttributeType>(parameters.getParam(ATTRIBUTE));
  _title->SetText(Localize(CharacterSheetModel::Instance().CreatureStaticData->LocalizedKeyName));
  for (size_t i = 0; i < _boostTabs.size(); i++) {
    const AttributeType attribute = AEPHelper::BOOSTED[i];
    SetLabel(*_boostTabs[i], NameWithLevel(attribute));
    _boostTabs[i]->SetIsOnSilently(attribute == chosen);
    _listeners.Add(_boostTabs[i]->Changed, [this, attribute](bool isOn) {
      if (isOn) ShowLevels(attribute);
    });
  }
  ShowLevels(chosen);
}

void AepInfosController::ShowLevels(AttributeType attribute) {
  const Ptr<AepTier> tier = TierOf(attribute);
  const Ptr<Creature> creature = ShownCreature();
  if (!tier || !creature) return;
  ShowTotalOfBoosts(*_total, *creature);
  const int32_t reached = CreatureHelper::GetBoost(*creature, attribute).Level;
  std::string lines;
  for (int32_t level = 1; level <= tier->GetMaxLevel(); level++) {
    const auto step = tier->GetTierLevelInformation(tier->GetPointsForLevel(level));
    const std::string line =
        Localize("IDS_AEP_TIER", {level}) + ": " + TextOf(attribute, step ? step->Bonus : 0);
    lines += (level > 1 ? "\n" : "") + (level == reached ? MARKED + line + "</color>" : line);
  }
  _levels->SetText(lines);
}

// --- Taking back

void AepRefundController::OpenPopup(AttributeType attribute, bool isRefundingUsingToken) {
  Open(POPUP_ID, attribute, isRefundingUsingToken);
}

void AepRefundController::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_totalMessage", _total);
  fields("_current", _current);
  fields("_afterwards", _afterwards);
  fields("_message", _message);
  fields("_refundButton", _refundButton);
  fields("_closeButton", _closeButton);
}

void AepRefundController::SetPopupParameters(const Parameters& parameters) {
  _attribute = static_cast<AttributeType>(parameters.getParam(ATTRIBUTE));
  _isRefundingUsingToken = parameters.getParam(IS_REFUNDING_USING_TOKEN);
  CloseOnClick(_closeButton);
  _listeners.Add(_refundButton->Clicked, [this] { Start(Refund()); });
  Refresh();
}

int64_t AepRefundController::RefundAmount() const {
  const TierLevelInformation boost = CreatureHelper::GetBoost(*ShownCreature(), _attribute);
  if (boost.Level < 1) return 0;
  return _isRefundingUsingToken ? TierOf(_attribute)->ComputeTotalCostToCurrentLevel(boost.Level)
                                : boost.RefundAtCurrentLevel;
}

void AepRefundController::Refresh() {
  const Ptr<Creature> creature = ShownCreature();
  const StatLook& look = StatLook::Of(StatOf(_attribute));
  const int32_t level = CreatureHelper::GetBoost(*creature, _attribute).Level;
  const auto say = [&](const Ref<Text>& text, int32_t shownLevel, const Creature& shown) {
    const float value = ValueOf(CreatureHelper::CalculateStats(shown), look.Stat);
    text->SetText(Localize("IDS_AEP_TIER", {shownLevel}) + ": " + look.TextOf(value));
  };
  _title->SetText(Localize(look.Name));
  ShowTotalOfBoosts(*_total, *creature);
  say(_current, level, *creature);
  _afterwards->Owner().SetActive(level > 0);
  std::string message = Localize("IDS_BOOST_REFUND_DESC", {RefundAmount()});
  if (_isRefundingUsingToken) {
    const int32_t token = AEPHelper::GetResetTokenResource(_attribute);
    message +=
        "\n" + Localize("IDS_BOOST_REFUND_PRICE", {ResourceManager::Instance().GetCurrencyAmount(token)});
  }
  _message->SetText(message);
  _message->Owner().SetActive(level > 0);
  SetLabel(*_refundButton, Localize(_isRefundingUsingToken ? "IDS_BOOST_REFUND_ALL" : "IDS_BOOST_REFUND"));
  _refundButton->SetInteractable(level > 0);
  if (level < 1) return;
  const int32_t levelAfterwards = _isRefundingUsingToken ? 0 : level - 1;
  Creature afterwards = *creature;
  afterwards.SetAepPoints(AEPHelper::GetAepResource(_attribute),
                          TierOf(_attribute)->GetPointsForLevel(levelAfterwards));
  say(_afterwards, levelAfterwards, afterwards);
}

Engine::Routine AepRefundController::Refund() {
  const Ptr<Creature> creature = ShownCreature();
  const int64_t level = CreatureHelper::GetBoost(*creature, _attribute).Level;
  _refundButton->SetInteractable(false);
  RefundAEPFromCreature_Request request;
  request.CreatureId = creature->CreatureDataId;
  request.AEPGuid = GuidOfBoost(_attribute);
  request.ClientRefundAmount = RefundAmount();
  request.IsRefundingUsingToken = _isRefundingUsingToken;
  request.NumberOfLevel = _isRefundingUsingToken ? level : 1;
  const auto answer = co_await Ask(request);
  Refresh();
  if (!HasSucceeded(answer)) {
    TellWhyBoostsStay(answer);
    co_return;
  }
  EventDelegate::FireUpdateRefundAepTierTextEvent();
  if (CreatureHelper::GetBoost(*creature, _attribute).Level < 1)
    ClosePopup();  // there is nothing left to take
}

}  // namespace Zal
