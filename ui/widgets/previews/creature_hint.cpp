#include "ui/widgets/previews/creature_hint.h"

#include "engine/scene/template.h"
#include "events/team_selection_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void CreatureHint::ShowTooltip(const Ptr<CreatureStaticData>& species) {
  if (const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(*species)) {
    EventDelegate::FireCreatureCardHoldEvent(creature, false, creature->MilestoneLevel);
  } else {
    EventDelegate::FireStaticCardHoldEvent(species, false);
  }
}

void CreatureHint::Show(const Ptr<CreatureStaticData>& species) {
  _listeners.Clear();
  if (_touch) _touch->SetEnabled(bool(species));
  if (_bookmark) _bookmark->Owner().SetActive(bool(species));
  if (!species) return;
  if (!_touch) {
    _touch = Sibling<HoldEventTrigger>();
    Sibling<Engine::Graphic>().IsRaycastTarget = true;
    _bookmark = Engine::Instantiate(Engine::Template<BookmarkIcon>(), &Owner());
    Engine::RectOf(*_bookmark).SetAnchors({0, 1}, {0, 1});
    PutPart(_bookmark->Owner(), {16, -16}, {44, 44});
  }
  _bookmark->Show(*species);
  const auto show = [species] { ShowTooltip(species); };
  _listeners.Add(_touch->Held, show);
  const Engine::SceneObject* const around = Owner().Parent();
  if (!around || !around->GetAbove<Engine::ClickHandler>()) _listeners.Add(_touch->Tapped, show);
}

}  // namespace Zal
