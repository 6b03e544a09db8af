// Keeps the badges of creatures that the player can create, or raise by a level. Each appears when that becomes possible,
// so that one that the player has looked at doesn't come back with the next change. It also files those of skins and emotes
// that a command has unlocked; rewards bring their own. Main thread only.
#pragma once
#include <set>
#include <string>

#include "commands/forward.h"
#include "core/singleton/component_singleton.h"
#include "engine/core/ptr.h"

namespace Zal {

class CreatureBadges : public ComponentSingleton<CreatureBadges> {
 private:
  void OnCreated() override;
  void OnFrame() override;
  void Refresh();
  static void FileCollectibles(const Engine::Ptr<UnlockCollectible_Response>& unlocked);

  // Species that have had their badge, which the player may have seen since.
  std::set<std::string> _evolvable, _creatable;
  // Many changes come at once.
  bool _hasChanged = true;
};

}  // namespace Zal
