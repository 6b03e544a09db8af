// Walks a new player through his first battle. Each step of the battle's tutorial says something, points at what it is about,
// and goes on when the player has done what it waits for.
//
// Where a step says so, nothing else can be touched meanwhile; otherwise the player is only kept from other creatures than the
// one that it is about. Nobody may get stuck by that: he is free as soon as what would end the step can't be done, and whenever
// the battle waits for a choice of his that the step doesn't know.
#pragma once
#include "core/forward.h"
#include "creatures/figure/mascot.h"
#include "data/records/map/tutorial_battle_data.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/battle/tutorial/tutorial_elements.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/images/dashed_frame.h"
#include "ui/widgets/text_teletype.h"

namespace Zal {

using Engine::Ptr;

class TutorialBattleController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Invalid before the beginning, Done after the last step.
  TutorialBattleActionId GetCurrentBattleActionId() const;

 private:
  using Action = TutorialBattleActionId;
  using Element = TutorialBattleInteractibleId;

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void ListenToBattle();
  void TriggerFTUE();
  void GoToNextStep();
  void OnTutorialBattleAction(Action action);
  void OnTouched(Action action, Element element);
  void RememberChoice(const Parameters& choice);

  void ShowNextDialog();
  void ShowMascot(bool isShown);
  void ShowNarrative() const;
  void OnDialogTapped();

  // Where it is within this object; none when it isn't to be seen.
  std::optional<Engine::Rectangle> PlaceOf(Element element) const;
  bool WaitsForDialog() const;
  bool IsAnythingToRead() const;
  void FollowElement(bool isThere);
  void FollowNarrative();
  void Point(const Engine::Rectangle& place);

  // --- What can't be touched
  void LeaveAllOpen();
  bool IsBlocking() const;
  void Block(const std::optional<Engine::Rectangle>& place, bool isBlocked);
  bool IsKeptFrom(Element element) const;
  void KeepFromOthers();

  std::vector<Engine::Ref<Engine::GradientImage>>
      _shades;  // around the element: left, right, below, above; and over it
  std::vector<Engine::Ref<Engine::GradientImage>>
      _covers;  // nobody sees them: over the swap button, and over each card
  Engine::Ref<Engine::Image> _pointer;
  Engine::Ref<DashedFrame> _frame;  // around what is only spoken of
  Engine::Ref<Engine::GradientImage> _dialog;
  Engine::Ref<Mascot> _mascot;  // says it
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<TextTeletype> _body;

  TutorialElements _elements;
  Ptr<TutorialBattleData> _data;
  Ptr<TutorialBattleStepData> _currentStep;
  size_t _nextStep = 0, _nextDialog = 0;
  Action _chosen = Action::None;  // what the server is being asked for
  Element _chosenElement = Element::None;
  float _time = 0;
  bool _isElementThere = false, _isNarrativeOpen = false;
};

}  // namespace Zal
