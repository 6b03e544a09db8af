// What the championship's screen is made of: the tiers with their rewards, and who has brought how many points.
#pragma once
#include "data/records/resources/reward_incubator_v2_data.h"
#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "engine/interface/text.h"
#include "engine/scene/routine.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

// A tap tells what is in the incubator.
class ChampionshipTierTile : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float WIDTH = 156, HEIGHT = 210;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const Ptr<RewardIncubatorV2Data>& reward, const std::string& label, bool isReached);
  void OnPointerClick(const Engine::PointerEvent&) override;

 private:
  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<Engine::Text> _label;
  Ptr<RewardIncubatorV2Data> _reward;
};

// A tap leads to what can be done about him.
class ContributorRow : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float WIDTH = 992, HEIGHT = 104;
  // Those who have left share one, without an account or a rank.
  struct Contributor {
    int64_t Account = 0;
    int32_t Rank = 0;
    std::string Name;  // empty until it is known
    int64_t Points = 0;
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const Contributor& contributor);
  void OnPointerClick(const Engine::PointerEvent&) override;

 private:
  // Who has brought nothing may not be far enough in the game to fight in tournaments.
  Engine::Routine LookWhetherHeCan(int64_t account);
  void ShowPoints();

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<Engine::Image> _medal;  // of the first three
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Image> _crown;  // of who has brought most
  Engine::Ref<Engine::Text> _rank, _name, _role, _points;
  Contributor _contributor;
  int64_t _beginner = 0;  // his account, once that is known of him
  Engine::RoutineHandle _looking;
};

}  // namespace Zal
