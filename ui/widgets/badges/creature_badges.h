// Keeps the badges of creatures that the player can create, or raise by a level. Each appears when that becomes possible,
// so that one that the player has looked at doesn't come back with the next change. Main thread only.
#pragma once
#include <set>
#include <string>

#include "core/singleton/component_singleton.h"

namespace Zal {

class CreatureBadges : public ComponentSingleton<CreatureBadges> {
 private:
  void OnCreated() override;
  void OnFrame() override;
  void Refresh();

  // Species for which there is a badge.
  std::set<std::string> _evolvable, _creatable;
  // Many changes come at once.
  bool _hasChanged = true;
};

}  // namespace Zal
