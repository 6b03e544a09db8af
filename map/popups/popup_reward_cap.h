// Lists what a player can get of each limited resource in a day, how much of it he has had, and when the next day begins.
#pragma once
#include "data/records/forward.h"
#include "engine/scene/template.h"
#include "ui/popups/popup.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

struct IDefaultSDFeature;
struct IResourceLimitPerLevel;

// One limited resource.
struct RewardCapPreviewData {
  Engine::Ptr<ResourceTypeData> CappedResourceType;
  int64_t Current = 0, Max = 0;  // received today, and what there is in a day

  bool IsValid() const { return CappedResourceType && Max >= 1 && Current >= 0; }
  bool IsReached() const { return Current >= Max; }
};

struct PopupRewardCapData : Engine::Object {
  std::string Title;  // a localisation key
  Engine::Ptr<IResourceLimitPerLevel> ResourceLimit;
  std::string RewardQtyGuid;  // under which the server counts

  // None when a supply drop may give any amount.
  static Engine::Ptr<PopupRewardCapData> Of(const IDefaultSDFeature& supplyDrop);

  bool IsValid() const;
  // For the player's level.
  std::vector<RewardCapPreviewData> GenerateCapPreviews() const;
};

class RewardCapPreview : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void Setup(const RewardCapPreviewData& data);

 private:
  Ref<ResourcePreviewLoader> _picture;
  Ref<Text> _amount;
};

class PopupRewardCap : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRewardCap";

  // --- What callers pass
  static constexpr Key<Engine::Ptr<PopupRewardCapData>> POPUP_DATA = "caps_list";
  static constexpr Key<float> TIMER = "timer";  // seconds until the next day; may be missing

  // Nothing opens, and the log tells why, without what is needed.
  static void OpenPopup(const Engine::Ptr<Parameters>& parameters);
  // The same, until the server's next midnight.
  static void OpenPopup(const Engine::Ptr<PopupRewardCapData>& data);

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void StartDay(int64_t secondsLeft);
  void OnDayEnded();
  void ShowLines();

  Ref<Text> _title;
  Ref<Engine::SceneObject> _capsContentArea;
  Ref<Timer> _resetCapTimer;
  Ref<Button> _closeButton;
  Engine::Template<RewardCapPreview> _capPreviewTemplate;
  Engine::Ptr<PopupRewardCapData> _data;
  InputBlock _topBar;
};

}  // namespace Zal
