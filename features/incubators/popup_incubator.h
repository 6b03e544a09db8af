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
#include "ui/widgets/timer.h"

namespace Zal {

struct IncubatorPreviewParameters {
  using Key = std::string_view;

  static constexpr Key INCUBATOR_REWARD = "incubator_reward";  // Ptr<RewardIncubatorV2Data>
  static constexpr Key NAME = "name";                          // a localisation key
  static constexpr Key LEVEL = "level";                 // int32_t: of the player, or -1 for the present one
  static constexpr Key IS_PURCHASABLE = "purchasable";  // bool
  static constexpr Key IS_STATIC_PREVIEW = "static_preview";  // bool: there is nothing to buy, start or open
  // Unless it is a preview
  static constexpr Key CALLBACK_OK = "ok_callback", CALLBACK_CANCEL = "cancel_callback";  // Callback<>
  static constexpr Key UPPER_BUTTON_TEXT = "upper_button_text";  // a localisation key: what the button does
  static constexpr Key LOWER_BUTTON_TEXT = "lower_button_text";  // the price, or the time that it takes
  // All others may be missing
  static constexpr Key TIMER = "timer";  // float, seconds
  static constexpr Key NAME_OVERRIDE = "incubator_name_override";
  static constexpr Key DISCOUNT = "discount_tag_text";      // std::string: percents
  static constexpr Key CALLBACK_WATCH = "tapjoy_callback";  // Callback<>: he watches an advertisement instead
  static constexpr Key WATCH_TEXT = "watch_text";           // std::string: what that brings him
  static constexpr Key CALLBACK_JOIN =
      "showVipButton";                             // Callback<>: he becomes a member, who get a better one
  static constexpr Key OFFER_TEXT = "offer_text";  // std::string: what is special about the offer
  // std::string, for analytics: where the player has met it
  static constexpr Key CONTEXT = "transformation_context", SUB_CONTEXT = "transformation_subcontext";
  static constexpr Key REMAINING_PURCHASES = "remaining";      // int64_t: how many of it the player can have
  static constexpr Key SHOWS_LEVEL = "show_item_level";        // bool
  static constexpr Key IS_REALMONEY_COST = "isRealmoneyCost";  // bool
  // Of an incubator from a battle
  static constexpr Key IS_BATTLE_INCUBATOR = "isBattleIncubator";  // bool
  static constexpr Key ARENA = "arena_index";                      // int32_t
  static constexpr Key IS_INCUBATING = "incubating";               // bool
  static constexpr Key CAN_BE_UNLOCKED = "can_be_unlocked";        // bool: no other one takes its time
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
  // The picture lies faintly behind the text.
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
  Ref<Button> _buyButton;
  Ref<Button> _watchButton;
  Ref<Button> _vipButton;
  Ref<Button> _infoXRayButton;
  Ref<Button> _closeButton;
  InputBlock _topBar;
};

}  // namespace Zal
