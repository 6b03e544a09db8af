// What the growth guide's screen consists of: its milestones, its days, and the missions of a day.
#pragma once
#include "data/records/features/growth_guide_data.h"
#include "engine/interface/toggle.h"
#include "features/missions/mission_card.h"
#include "store/screens/store_item_ui_controller.h"

namespace Zal {

class GuideMilestone : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const GGMilestoneData& milestones, int32_t index, const GrowthGuideTrackSave& save);

 private:
  Engine::Ref<Engine::Image> _bar, _filledBar;  // since the milestone before
  Engine::Ref<Engine::Text> _requirementText;
  Engine::Ref<CollectableReward> _reward;
  std::string _shown;
};

// Over the days of a longer guide, of which a week at a time is seen. Hidden for a shorter one.
class GuideWeeks : public Engine::Component {
 public:
  static constexpr int32_t DAYS = 7;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(int32_t week, int32_t dayCount);
  std::function<void(int32_t week)> WhenTurned;

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Button> _previousWeekButton;
  Engine::Ref<Engine::Text> _weekText;
  Engine::Ref<Engine::Button> _nextWeekButton;
  int32_t _week = 0;
};

class GuideDayTab : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(int32_t day, const GrowthGuideDaySave& save, bool isChosen);
  // Another day is shown, and there is something to collect on this one.
  bool LeadsToReward() const { return _readyMark->Owner().IsActiveSelf(); }
  std::function<void()> WhenTapped;

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Toggle> _dayTab;
  Engine::Ref<Engine::Image> _readyMark;
  Engine::Ref<Engine::Text> _readyCount;  // how much can be collected
};

class GuideMissionRow : public MissionCard {
 public:
  void Show(const std::string& dayGuid, const std::string& missionGuid, const MissionProgress& progress);

 private:
  void OnEnabled() override;

  std::string _dayGuid, _missionGuid;
};

// Something that only the guide sells, until its time is over.
class GuideOfferCard : public StoreItemUiController {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Each place has a picture of its own behind it; there are five.
  void Show(const GGOfferInfo& offer, size_t place);
  std::function<void()> WhenOver;

 private:
  static constexpr float LINES = 108;  // the description's height

  void OnEnabled() override;
  void Refresh() override;
  void Arrange() override;

  Engine::Ref<PreviewImageLoader> _background;
  Engine::Ref<Engine::Text> _description;
  NetworkTimer _end;
};

}  // namespace Zal
