#include "features/node_map/opponent_row.h"

#include "creatures/cards/dino_card_health_state.h"
#include "creatures/picker/creature_slot.h"
#include "engine/interface/layout_group.h"
#include "engine/scene/template.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float SIZE = 0.77f;  // of their cards, so that four find room

}  // namespace

void OpponentRow::ArrangeTemplate() {
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  Owner().Add<Engine::LayoutElement>().Prefer({920, SIZE * CreatureCard::HEIGHT});
  auto& row = Owner().Add<Engine::HorizontalLayoutGroup>();
  row.Spacing = 12 - (1 - SIZE) * CreatureCard::WIDTH;  // cards leave the room that they don't fill
  row.ChildAlignment = Engine::TextAlignment::Centre;
}

void OpponentRow::Show(const std::vector<Engine::Ptr<Creature>>& team, State state) {
  CreatureHpState fallen;
  fallen.IsDead = true;
  for (Engine::SceneObject* const card : Owner().Children()) GetWorld().DestroyNow(*card);
  for (const auto& opponent : team) {
    auto& slot = Engine::Instantiate(Engine::Template<CreatureSlot>(), &Owner());
    LeaveToGroup(slot.Owner());
    slot.Owner().LocalScale = {SIZE, SIZE, 1};
    slot.ShowTheirCreature(opponent);
    if (state == State::Healthy) continue;
    auto& health = DinoCardHealthState::PutOn(slot.Card().Owner());
    const bool isBeaten = state == State::Beaten;
    health.Show(*opponent, isBeaten ? fallen : *opponent->CreatureHpState);
    if (isBeaten) health.HideBar();
  }
}

}  // namespace Zal
