/*
 * Returns the name stored in the preferences, or on first use joins a fixed prefix and 14 random
 * digits or letters and stores that.
 */
#include "core/util/visitor_name.h"

#include "engine/files/preferences.h"
#include "engine/scene/world.h"

namespace Zal {

std::string GetVisitorName() {
  constexpr const char* KEY = "tamrik2_visitor_name";
  constexpr std::string_view LETTERS = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
  constexpr int LENGTH = 14;
  Engine::World& world = Engine::World::Current();
  auto& preferences = world.Get<Engine::Preferences>();
  std::string name = preferences.GetText(KEY);
  // An empty stored name counts as none and is replaced.
  if (!name.empty()) return name;
  name = "FENRIX-";
  for (int i = 0; i < LENGTH; i++) name += LETTERS[size_t(world.Random.Range(0, int32_t(LETTERS.size())))];
  preferences.SetText(KEY, name);
  return name;
}

}  // namespace Zal
