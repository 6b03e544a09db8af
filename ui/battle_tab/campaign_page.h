// The page of the campaign: the missions of the first chapter. Each opens when the one before it is cleared.
#pragma once
#include "data/records/forward.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class CampaignMissionRow : public Engine::Component {
 public:
  static constexpr float WIDTH = 992, HEIGHT = 170;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  enum class State { Closed, Open, Cleared };
  void Show(const std::string& missionGuid, const CampaignMissionData& mission, State state);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Text> _name, _objective;
  Engine::Ref<Engine::Image> _completedIcon;
  Engine::Ref<Engine::Button> _startButton;
  std::string _missionGuid;
  Engine::Listeners _listeners;
};

class CampaignPage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // A badge for those who haven't played a mission for some days, until they come here.
  static void RemindOfMissions();

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ShowMissions();

  Engine::Ref<Engine::Text> _chapterName;
  std::vector<Engine::Ref<CampaignMissionRow>> _missions;
  Engine::Listeners _listeners;
};

}  // namespace Zal
