// Shows the experience that the player has been given: it flies to his level in the top bar, and fills its gauge,
// level by level. A new level is celebrated with the popup "LevelUp". There once, and in every scene.
//
// Answers tell of experience by EventDelegate::OnExperienceReceived and OnLevelUpOccurred. Whoever wants the player
// to see it then raises OnStartCollectExp; what he passes is called at the end, with whether there was a new level. Who is
// led away before that sees it once he is back in the main menu.
#pragma once
#include <deque>

#include "content/audio/audio_event.h"
#include "engine/interface/canvas.h"
#include "engine/interface/text.h"
#include "ui/popups/progression/level_up_tally_screen.h"

namespace Zal {

class ExperienceAndLevelHandler;

class ExperienceGiverAnimController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  // One filling of the gauge, in points out of those that the level takes.
  struct LevelStep {
    int64_t Start = 0, End = 0, Goal = 0;
  };
  using WhenDone = std::function<void(bool hasLevelUp)>;

  void OnEnabled() override;

  void OnReceivedExperience(int64_t points);
  void OnPlayerLevelUp(int32_t levelUpCount, int64_t newExperience);
  void StartExperienceFlow(const WhenDone& whenDone);
  Engine::Routine ShowWhatIsLeft();

  Engine::Routine Play(WhenDone whenDone);
  Engine::Routine Fly(Engine::Vector3 target);
  void ShowStep(const LevelStep& step, float progress);
  Engine::Routine Fill(LevelStep step);
  Engine::Routine FillAll();
  void End(const WhenDone& whenDone);
  void OpenTallyScreenPopup();

  float _experienceFizzMovementTime = 0.5f;
  Engine::Ptr<AudioEvent> _gaugeFillingSound, _gaugeFullSound;  // may be none
  Engine::Ref<Engine::Canvas> _canvas;
  Engine::Ref<Engine::Text> _experiencePoints;

  Engine::Ref<ExperienceAndLevelHandler> _gauge;  // none where there is no top bar
  int64_t _receivedXpPoints = 0;
  int32_t _levelUpCount = 0;  // levels that the gauge has yet to reach
  bool _hasLevelUp = false;
  std::deque<LevelStep> _levelSteps;
  LevelUpTallyScreenData _levelUpTallyData;
  Engine::RoutineHandle _play;
  InputBlock _wait;
};

}  // namespace Zal
