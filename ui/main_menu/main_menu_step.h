// The base of the steps that run by themselves when the main menu opens, one after the other. A step looks at
// whether there is something for the player, shows it, and ends with Done, at once or later. simple_steps.h has
// some to copy.
//
// A feature brings its step in its own setup.cpp. When it runs is said in main_menu_sequences.cpp, by the name
// of its class:
//
//   DefineMainMenuStep<LoginCalendarState>(world);
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "core/logging/log_handler.h"
#include "core/statemachine/abstract_state.h"
#include "engine/core/listeners.h"
#include "engine/scene/world.h"
#include "ui/main_menu/main_menu_sequencer.h"

namespace Zal {

class BaseMainMenuSequenceState : public AbstractState<MainMenuSequencer>,
                                  public std::enable_shared_from_this<BaseMainMenuSequenceState> {
 public:
  using AbstractState::AbstractState;

 protected:
  // What the step does. One that throws counts as failed.
  virtual void Begin() = 0;
  // The step is over, or is given up: the player had left the main menu, and comes back.
  virtual void End() {}

  // Each of these goes on with another step, before it returns: call it last. Only the first call counts.
  void Done();
  void Failure();
  // To one that runs later. Those between are left out.
  template <class State>
  void JumpTo() {
    _owner.JumpToState(NameOf<State>());
  }
  // Completes the step as soon as an event is raised, whatever it says.
  template <class... Arguments>
  void DoneOn(Engine::LastingEvent<Arguments...>& event) {
    _listeners.Add(event, [this](const Arguments&...) { Done(); });
  }

  // "ZAL.MainMenu.Sequencer.State." and the name of the class without "State".
  const LogLayer& Logger() const;

  // Ended with the step.
  Engine::Listeners _listeners;

 private:
  void OnEnter() final;
  void OnExit() final;
};

// The steps that the game has, by the names of their classes, and what decides which of them run.
struct MainMenuSteps {
  using Make = std::function<Engine::Ptr<BaseMainMenuSequenceState>(MainMenuSequencer& owner)>;
  std::map<std::string, Make, std::less<>> ByName;

  // The game was opened through a link, and nothing keeps the player from where it leads.
  std::function<bool()> LeadsToEvent = [] { return false; };
  // The player has opened another link since, and nothing keeps him from it. Asked in every frame.
  std::function<bool()> IsLinkDue = [] { return false; };
  // A battle has ended without the player, who had only looked at another window. Asked in every frame.
  std::function<bool()> IsResultDue = [] { return false; };
  // The tutorial leads the player: nothing gets in between.
  std::function<bool()> IsPlayerLed = [] { return false; };
  // The match that the player comes from was a raid.
  std::function<bool()> ComesFromRaid = [] { return false; };
};

template <class State>
void DefineMainMenuStep(Engine::World& world) {
  world.Get<MainMenuSteps>().ByName[MachineState::NameOf<State>()] = [](MainMenuSequencer& owner) {
    return Engine::New<State>(owner);
  };
}

}  // namespace Zal
