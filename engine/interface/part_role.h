// What a part of a screen is for, told by its component and its name. From this follow its place and its
// look where no authored art says anything.
#pragma once
#include <vector>

#include "engine/scene/forward.h"

namespace Engine {

// In the order in which parts stand, from the top down.
enum class PartRole {
  Backdrop,  // behind everything else
  Badge,     // a dot or a number on the corner of what it marks
  Caption,   // a text on the bar that it belongs to
  Corner,    // closing, going back, asking for help
  Title,
  Picture,
  Counter,  // a level, an amount, a price, the time that is left
  Text,
  Gauge,
  Tab,
  Group,  // has parts of its own
  List,
  Choice,
  Action,
  Tile,  // a button with a symbol over its label, as along the edges of a screen
};
PartRole RoleOf(const SceneObject& part);
// Whether a part only marks something, such as news. It sits on a corner.
bool IsBadge(const SceneObject& part);
// What a badge or a caption belongs to, by its name: "_mailButton" for "_mailBadge", "_dnaBar" for
// "_dnaText". None for other parts.
SceneObject* HostOf(const SceneObject& part, const std::vector<SceneObject*>& siblings);

}  // namespace Engine
