// Shows an incubator: what is surely in it, and what the player can do with it, which is to buy, start or open it. It does
// nothing of that itself: whoever opens it says what the button does.
//
//   PopupIncubator::OpenPreview(incubator);                 // only to look at it
#pragma once
#include "core/params/callback.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "fx/interface/light_rays.h"
#include "ui/popups/popup.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

struct IncubatorPreviewParameters {
  static constexpr Key<Ptr<RewardIncubatorV2Data>> INCUBATOR_REWARD = "incubator_reward";
  static constexpr Key<std::string> NAME = "name";  // a localisation key
  static constexpr Key<int32_t> LEVEL = "level";    // of the player, or -1 for the present one
  static constexpr Key<bool> IS_PURCHASABLE = "purchasable";
  static constexpr Key<bool> IS_STATIC_PREVIEW = "static_preview";  // there is nothing to buy, start or open
  // Unless it is a preview
  static constexpr Key<Callback<>> CALLBACK_OK = "ok_callback", CALLBACK_CANCEL = "cancel_callback";
  static constexpr Key<std::string> UPPER_BUTTON_TEXT =
      "upper_button_text";  // a localisation key: what the button does
  static constexpr Key<std::string> LOWER_BUTTON_TEXT =
      "lower_button_text";  // the price, or the time that it takes
  // All others may be missing
  static constexpr Key<std::function<bool()>> CAN_PAY = "can_pay";
  static constexpr Key<float> TIMER = "timer";  // seconds
  static constexpr Key<std::string> NAME_OVERRIDE = "incubator_name_override";
  static constexpr Key<std::string> DISCOUNT = "discount_tag_text";     // percents
  static constexpr Key<Callback<>> CALLBACK_WATCH = "tapjoy_callback";  // he watches an advertisement instead
  static constexpr Key<std::string> WATCH_TEXT = "watch_text";          // what that brings him
  static constexpr Key<Callback<>> CALLBACK_JOIN =
      "showVipButton";                                          // he becomes a member, who get a better one
  static constexpr Key<std::string> OFFER_TEXT = "offer_text";  // what is special about the offer
  // For analytics: where the player has met it
  static constexpr Key<std::string> CONTEXT = "transformation_context",
                                    SUB_CONTEXT = "transformation_subcontext";
  static constexpr Key<int64_t> REMAINING_PURCHASES = "remaining";  // how many of it the player can have
  static constexpr Key<bool> SHOWS_LEVEL = "show_item_level";
  static constexpr Key<bool> IS_REALMONEY_COST = "isRealmoneyCost";
  // Of an incubator from a battle
  static constexpr Key<bool> IS_BATTLE_INCUBATOR = "isBattleIncubator";
  static constexpr Key<int32_t> ARENA = "arena_index";
  static constexpr Key<bool> IS_INCUBATING = "incubating";
  static constexpr Key<bool> CAN_BE_UNLOCKED = "can_be_unlocked";  // no other one takes its time
};

class PopupIncubator : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIncubator";

  // Nothing opens, and the log tells why, without what is needed.
  static void OpenPopup(const Engine::Ptr<Parameters>& parameters);
  // Some have another name than their record's, a localisation key. Where members get a better one, others can join.
  static void OpenPreview(const Engine::Ptr<RewardIncubatorV2Data>& incubator, int32_t level = -1,
                          const std::string& name = "", Callback<> join = nullptr);
  // "Arena 3", as battle incubators say where they were won.
  static std::string NameOfArena(int32_t arena);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void ShowDna(const IncubatorRewardPreview& contents);
  // The picture stands beside the text.
  void AddChip(const Engine::Colour& colour, const std::string& text, float middle, float width,
               const std::optional<AssetIdentifier>& back = std::nullopt);
  void ShowRewards(const IncubatorRewardPreview& contents);
  void ShowKind(const std::vector<RewardItemValue>& items, const std::optional<AssetIdentifier>& sign);
  void TintGround(const RewardIncubatorV2Data& incubator);
  void ShowTime(const Parameters& parameters);
  void ShowButton(const Parameters& parameters);

  Ref<LightRays> _light;
  Ref<Text> _title;
  Ref<RewardPreviewLoader> _picture;
  Ref<Timer> _timerText;
  Ref<Text> _description;
  Ref<Engine::SceneObject> _dnaChips;
  Ref<Engine::SceneObject> _rewards;
  Ref<Text> _warningMessage;
  Ref<Text> _disclosure;
  Ref<PriceButton> _buyButton;
  Ref<Button> _watchButton;
  Ref<Button> _vipButton;
  Ref<Button> _infoXRayButton;
  Ref<Button> _closeButton;
  InputBlock _topBar;
};

}  // namespace Zal
