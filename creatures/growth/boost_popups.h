// What the boosts of a stat are worth at each level, and the way to take some of them back.
#pragma once
#include "commands/framework/messages.h"
#include "creatures/sheet/parts/sheet_stats.h"
#include "data/records/battles/aep_tier.h"
#include "engine/interface/toggle.h"
#include "engine/interface/toggle_group.h"
#include "ui/popups/popup.h"

namespace Zal {

// All levels of one stat, with the creature's own marked. Tabs lead to the other two.
class AepInfosController : public Popup {
 public:
  using AttributeType = AepTierData::AttributeType;
  static constexpr std::string_view POPUP_ID = "PopupAepInfos";
  static void OpenPopup(AttributeType attribute);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void ShowLevels(AttributeType attribute);

  Ref<Text> _title;
  Ref<Engine::ToggleGroup> _group;
  Ref<Text> _total;
  std::vector<Ref<Engine::Toggle>> _boostTabs;  // as in AEPHelper::BOOSTED
  Ref<Text> _levels;
  Ref<Button> _closeButton;
};

// Gives back the points of the last level, in part; or, for a token, those of all levels.
class AepRefundController : public Popup {
 public:
  using AttributeType = AepTierData::AttributeType;
  static constexpr std::string_view POPUP_ID = "PopupAepRefund";
  static constexpr Key<bool> IS_REFUNDING_USING_TOKEN = "isRefundingUsingToken";
  static void OpenPopup(AttributeType attribute, bool isRefundingUsingToken);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  // 0 when there is nothing to take back.
  int64_t RefundAmount() const;
  void Refresh();
  Engine::Routine Refund();

  Ref<Text> _title;
  Ref<Text> _total;
  Ref<Text> _current;
  Ref<Text> _afterwards;
  Ref<Text> _message;
  Ref<Button> _refundButton;
  Ref<Button> _closeButton;

  AttributeType _attribute = AttributeType::Invalid;
  bool _isRefundingUsingToken = false;
};

// The key of a boost's name, and the GUID of its resource. Only for those in AEPHelper::BOOSTED.
const char* NameOfBoost(AepTierData::AttributeType attribute);
std::string GuidOfBoost(AepTierData::AttributeType attribute);
EAttributeType StatOf(AepTierData::AttributeType attribute);
// How many boost levels the creature has, and may have; in red when those are all.
void ShowTotalOfBoosts(Engine::Text& text, const Creature& creature);
// For one who wanted to change them. Without an answer, the game says by itself that the line is broken.
void TellWhyBoostsStay(const Ptr<Command_Response_Results>& answer);

}  // namespace Zal
