// Remembers for a moment where the entries of lists stood, so that a row that has closed up, or was filled anew, isn't taken for
// what the player has seen there. How far a list is scrolled makes no difference.
#pragma once
#include <string>
#include <vector>

#include "engine/interface/scroll_view.h"

namespace Zal {

class SeenEntries {
 public:
  // What there is to be seen now. Whatever was before is forgotten.
  void Begin(Engine::World& world);
  void Forget() { _pictures.clear(); }
  void OnFrame(Engine::World& world, float seconds);

  // Whether this part of a list stood elsewhere, or showed something else, until a moment ago. Those of a list that wasn't
  // there at all haven't moved.
  bool HasMoved(const Engine::SceneObject& part, float secondsToSee) const;

  // Letters of a card or row, or its pictures where it has none. Numbers count only within names: a price may rise with each tap, and time passes.
  static std::string WordsOf(const Engine::SceneObject& entry);
  // The card or row that a button belongs to; the button itself where it stands on a page of its own.
  static const Engine::SceneObject& EntryOf(const Engine::SceneObject& button);

 private:
  struct Entry {
    Engine::Ref<Engine::ScrollView> List;
    Engine::Ref<Engine::SceneObject> Object;
    std::string Words;
    Engine::Vector2 Place;  // within the list
  };
  struct Picture {
    float Seconds = 0;  // ago
    std::vector<Entry> Entries = {};
  };
  static Entry EntryFor(Engine::ScrollView& list, Engine::SceneObject& object);
  static Picture Take(Engine::World& world);

  std::vector<Picture> _pictures;  // the earliest first
};

}  // namespace Zal
