// Whom the player has brought into the game, and who has brought him, with rewards for some levels that a recruit
// reaches. He invites others here.
#pragma once
#include "creatures/figure/nothing_here.h"
#include "engine/interface/pointer_event.h"
#include "engine/interface/scroll_view.h"
#include "features/rewards/lists/collectable_reward.h"
#include "social/referral/referral_news.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/scroll_rect_snap.h"
#include "ui/widgets/timer.h"

namespace Zal {

class ReferralMilestone : public Engine::Component {
 public:
  static constexpr float LEAST_WIDTH = 300, HEIGHT = 486;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SetWidth(float width);
  void Show(const RecruitSlotProgress& progress, int32_t tier);

 private:
  Engine::Ref<Engine::GradientImage> _mark;  // behind the level of the next one ahead
  Engine::Ref<Engine::Text> _levelText;
  Engine::Ref<CollectableReward> _reward;
};

// A tap beside the rewards shows the other one's profile.
class ReferralCard : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float WIDTH = 992, HEIGHT = 646;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const RecruitSlotProgress& progress);
  void OnPointerClick(const Engine::PointerEvent&) override;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void ShowMilestones();
  // The first gift that he can collect, or the next one ahead.
  size_t PresentTier() const;
  void AskToRemove() const;

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _name, _next;
  Engine::Ref<Engine::Button> _removeButton;
  Engine::Ref<ScrollRectElementSnap> _scrollRect;
  Engine::Ref<Engine::SceneObject> _tiers;
  Rows<ReferralMilestone> _milestones{_tiers};
  RecruitSlotProgress _progress;
};

class ReferralPage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void Refresh();
  void ShowPlaces();
  Engine::Routine Look();
  Engine::Routine Invite();

  Engine::Ref<Engine::Text> _message, _places;
  Engine::Ref<Timer> _invitationText;  // how long the one that he has made can be used
  Engine::Ref<Engine::Button> _inviteButton;
  Engine::Ref<ScrollRectNested> _scrollRect;
  Engine::Ref<Engine::SceneObject> _container;
  Engine::Ref<Engine::Text> _mentorHeading, _recruitsHeading;
  Rows<ReferralCard> _cards{_container};
  Engine::Ref<NothingHere> _nothingHere;
};

}  // namespace Zal
