// What scenarios can do with a part of the game, and ask it. All of it stands here, in devtools/automation: the parts
// themselves know nothing of it. A part is looked for when a step needs it, so that it may come and go.
//
//   DefineAutomatable<PopupMissions>(world, "Missions")
//       .Presses("CollectAll", "_collectAllButton")                           // the button of that name on it
//       .Does("Close", [](PopupMissions& popup) { popup.ClosePopup(); })      // at once
//       .Does("Wait", &WaitForMissions)                                       // an Engine::Routine, which is awaited
//       .Tests("HasMissions", [](PopupMissions&) { return … ; });
#pragma once
#include <deque>
#include <functional>
#include <map>
#include <string>

#include "devtools/automation/finger.h"
#include "engine/scene/world.h"

namespace Zal {

struct Automatable {
  using Part = Engine::Ref<Engine::Component>;

  // The part that a step means by this name; none while it isn't there.
  std::function<Part(const std::string& id)> Find;
  std::function<Part()> FindAny;
  std::map<std::string, std::function<Engine::Routine(Part)>> Commands;
  std::map<std::string, std::function<bool(Engine::Component&)>> Tests;
};

// Those that the game has. The first one that fits is used.
struct Automatables {
  std::deque<Automatable> All;
};

template <class T>
class AutomatableDefinition {
 public:
  explicit AutomatableDefinition(Automatable& automatable) : _automatable(automatable) {}

  AutomatableDefinition& Does(const std::string& command, Engine::Routine (*run)(Engine::Ref<T>)) {
    _automatable.Commands[command] = [run](const Automatable::Part& part) { return run(Known(part)); };
    return *this;
  }
  AutomatableDefinition& Does(const std::string& command, void (*act)(T&)) {
    _automatable.Commands[command] = [act](const Automatable::Part& part) { return Once(act, Known(part)); };
    return *this;
  }
  AutomatableDefinition& Presses(const std::string& command, const std::string& button) {
    _automatable.Commands[command] = [button](const Automatable::Part& part) {
      return Finger::TapPart(part, button);
    };
    return *this;
  }
  AutomatableDefinition& Tests(const std::string& id, bool (*test)(T&)) {
    _automatable.Tests[id] = [test](Engine::Component& part) { return test(static_cast<T&>(part)); };
    return *this;
  }

 private:
  static Engine::Ref<T> Known(const Automatable::Part& part) { return static_cast<T*>(part.Get()); }
  static Engine::Routine Once(void (*act)(T&), Engine::Ref<T> part) {
    act(*part);
    co_return;
  }

  Automatable& _automatable;
};

template <class T>
AutomatableDefinition<T> DefineAutomatable(Engine::World& world, const std::string& id) {
  Automatable& added = world.Get<Automatables>().All.emplace_back();
  added.Find = [id](const std::string& wanted) -> Automatable::Part {
    return wanted == id ? Automatable::Part(Engine::World::Current().Find<T>()) : nullptr;
  };
  added.FindAny = [] { return Automatable::Part(Engine::World::Current().Find<T>()); };
  return AutomatableDefinition<T>(added);
}
// For parts of which there are several, each with an id of its own.
template <class T>
AutomatableDefinition<T> DefineAutomatables(Engine::World& world, std::string (*idOf)(T&)) {
  Automatable& added = world.Get<Automatables>().All.emplace_back();
  added.Find = [idOf](const std::string& wanted) -> Automatable::Part {
    for (const auto& part : Engine::World::Current().FindAll<T>())
      if (idOf(*part) == wanted) return part;
    return nullptr;
  };
  added.FindAny = [] { return Automatable::Part(Engine::World::Current().Find<T>()); };
  return AutomatableDefinition<T>(added);
}

}  // namespace Zal
