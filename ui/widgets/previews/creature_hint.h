// What a picture of a creature tells besides: the bookmark on its corner, and a look at the creature for whoever holds
// it. A tap does the same, unless the picture lies in something that can be tapped itself.
//
//   _picture->Sibling<CreatureHint>().Show(species);           // on any picture that touches can reach
#pragma once
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/previews/bookmark_icon.h"

namespace Zal {

class CreatureHint : public Engine::Component {
 public:
  // A short look at the player's creature of the species, or at the species itself.
  static void ShowTooltip(const Ptr<CreatureStaticData>& species);

  // None when the picture shows something else now.
  void Show(const Ptr<CreatureStaticData>& species);

 private:
  Engine::Ref<HoldEventTrigger> _touch;
  Engine::Ref<BookmarkIcon> _bookmark;
};

}  // namespace Zal
