// What all players together have to reach, how far they are, what the player has given, and a reward for each milestone. What
// has been reached since he last looked is counted up before his eyes.
#pragma once
#include "data/records/events/community_event.h"
#include "engine/interface/slider.h"
#include "features/rewards/lists/collectable_reward.h"
#include "fx/interface/confetti.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/news_picture.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/scroll_rect_snap.h"
#include "ui/widgets/timer.h"

namespace Zal {

class CommunityMilestone : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const CommunityEvent& event, size_t index);
  // The gauge runs from the milestone before to this one. What isn't reached there can't be collected yet.
  void SetTotal(int64_t total);

 private:
  Ref<Text> _goal;
  Ref<Engine::Slider> _progressBar;
  Ref<CollectableReward> _reward;
  std::string _shown;  // whose reward, so that its picture stays
  int64_t _from = 0, _to = 0;
  CollectableReward::RewardState _state{};
};

class PopupCommunityEvents : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCommunityEvents";
  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Refresh();
  // To the one that all are working at.
  Engine::Routine ScrollToPresentMilestone();
  void ShowTime(const CommunityEvent& event);
  void ShowShare(const CommunityEvent& event);
  void ShowTotal(int64_t total);
  Engine::Routine CountUp(int64_t from, int64_t to);
  Engine::Routine CelebrateShare();

  Ref<Text> _title;
  Ref<NewsPicture> _banner;
  Ref<Text> _description;
  Ref<Timer> _timerText;
  Ref<Text> _total;
  Ref<Text> _share;
  Ref<Engine::Slider> _shareBar;
  Ref<ScrollRectElementSnap> _milestones;
  Ref<Engine::SceneObject> _container;
  Rows<CommunityMilestone> _rows{_container};
  Ref<Button> _rulesButton, _infoButton, _closeButton;
  Ref<Confetti> _confetti;
  int64_t _goalTotal = 1, _shownTotal = 0;
  bool _isCounting = false, _isCelebrating = false;
};

}  // namespace Zal
