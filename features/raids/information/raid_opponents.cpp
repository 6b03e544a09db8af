#include "features/raids/information/raid_opponents.h"

#include "core/util/localize.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/layout_element.h"
#include "features/raids/information/raid_creatures.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float TITLE_HEIGHT = 64, GAP = 12, SIZE = 0.84f;

}  // namespace

void RaidOpponents::Describe(Engine::Fields& fields) {
  fields("_raidTitle", _raidTitle);
  fields("_opponents", _opponents, Engine::Count{4});
}

void RaidOpponents::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({4 * (CreatureCard::WIDTH * SIZE + GAP), HEIGHT});
  StyleLabel(*_raidTitle, 50, Engine::TextAlignment::Centre);
  Engine::RectOf(*_raidTitle).SetAnchors({0, 1}, {1, 1});
  Engine::RectOf(*_raidTitle).SetPivot({0.5f, 1});
  Engine::RectOf(*_raidTitle).SetSizeDelta({0, TITLE_HEIGHT});
  Engine::RectOf(*_raidTitle).SetAnchoredPosition({0, 0});
  for (const auto& card : _opponents) {
    Engine::RectTransform& place = Engine::RectOf(*card);
    place.SetAnchors({0.5f, 1}, {0.5f, 1});
    place.SetPivot({0.5f, 1});
    place.SetSizeDelta({CreatureCard::WIDTH, CreatureCard::HEIGHT});
    card->Owner().LocalScale = {SIZE, SIZE, 1};
    card->Owner().SetActive(false);
  }
}

void RaidOpponents::SetOpponents(const RaidData& raid) {
  const Ptr<CreatureStaticData> boss = raid.GetBossStaticData();
  _raidTitle->SetText(boss ? Localize(boss->LocalizedKeyName) : "");
  const size_t count = std::min(raid.AiPlayers.size(), _opponents.size());
  constexpr float STEP = CreatureCard::WIDTH * SIZE + GAP;
  for (size_t i = 0; i < _opponents.size(); i++) {
    CreatureSlot& card = *_opponents[i];
    const auto creature = i < count ? CreatureOf(raid.AiPlayers[i]) : nullptr;
    card.Owner().SetActive(bool(creature));
    if (!creature) continue;
    Engine::RectOf(card).SetAnchoredPosition({(float(i) - float(count - 1) / 2) * STEP, -TITLE_HEIGHT});
    card.ShowTheirCreature(creature);
  }
}

}  // namespace Zal
