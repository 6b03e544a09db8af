// All tiers of a track of the alliance's missions: what is surely in the incubator of each, and how far the player is.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/scroll_view.h"
#include "features/rewards/lists/reward_cell.h"
#include "social/alliance_missions/tier_track.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

class TierInfoRow : public Engine::Component {
 public:
  static constexpr float WIDTH = 992, HEIGHT = 240;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const TierTrack& track, size_t place);
  // The tier's own picture of it, or the reward's.
  static void ShowIncubator(RewardPreviewLoader& picture, const Tier& tier);

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<RewardPreviewLoader> _incubator;
  Engine::Ref<PreviewImageLoader> _trackIcon;
  Engine::Ref<Engine::Button> _infoButton;  // tells what else may be in it
  Engine::Ref<Engine::Text> _stars, _name, _state;
  Engine::Ref<Engine::SceneObject> _rewards;
  Ptr<RewardData> _shown;
};

class PopupTierInfos : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTierInfos";
  static void Open(const std::string& trackKey);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  static constexpr Key<std::string> TRACK_KEY = "track";
  void OnCreated() override;
  void OnDisabled() override;
  Engine::Routine ScrollTo(size_t row);

  Ref<Engine::Image> _background;
  Ref<Text> _title, _levelText;
  Ref<Engine::ScrollView> _scrollRect;
  Ref<Button> _closeButton;

  Ref<Engine::SceneObject> _container;
  Rows<TierInfoRow> _rows{_container};
};

}  // namespace Zal
