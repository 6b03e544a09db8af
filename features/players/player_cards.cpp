#include "features/players/player_cards.h"

#include <ranges>

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/features/player_badge_data.h"
#include "engine/core/contains.h"
#include "engine/interface/layout_group.h"
#include "events/settings_events.h"
#include "features/achievements/achievement_list.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

namespace {

constexpr float SCALE = 0.82f, BADGE = 110;

}  // namespace

void TeamCard::Arrange(Engine::SceneObject& row) {
  Engine::GridLayoutGroup::AddTo(row, {CreatureCard::WIDTH * SCALE, CreatureCard::HEIGHT * SCALE}, {8, 8}, 4,
                                 Engine::TextAlignment::Centre);
}

void TeamCard::ArrangeTemplate() {
  PlacePart(*_card, {0, 0, CreatureCard::WIDTH, CreatureCard::HEIGHT});
  _card->Owner().LocalScale = {SCALE, SCALE, 1};
}

void BadgeCell::Arrange(Engine::SceneObject& row) {
  Engine::GridLayoutGroup::AddTo(row, {BADGE, BADGE}, {8, 8}, 6, Engine::TextAlignment::Centre);
}

std::vector<int32_t> BadgeCell::IconsOf(const std::vector<std::string>& badges) {
  std::vector<int32_t> icons;
  for (const std::string& guid : badges)
    if (const auto badge = DataLink<PlayerBadgeData>(guid).GetNoWarning()) icons.push_back(badge->IconIndex);
  return icons;
}

void BadgeCell::Describe(Engine::Fields& fields) {
  fields("_hint", _hint, Engine::OnSameObject{});
  fields("_badge", _badge);
}

void BadgeCell::ArrangeTemplate() { Engine::RectOf(*_badge).Stretch(); }

void BadgeCell::OnCreated() {
  _hint->Tapped.Add([this] { _hint->Explain(); });
  _hint->Released.Add(&EventDelegate::FireCloseBadgeTooltipHandler);
}

namespace {

// What a badge is earned by, one below the other. Those of others don't give away what the player has yet to find out by
// himself.
void Explain(TooltipTrigger& hint, const PlayerBadgeData* badge) {
  const AchievementTexts secret(Localize("IDS_PROFILE_BADGES_SECRET_TITLE"),
                                Localize("IDS_PROFILE_BADGES_SECRET_DESC"));
  std::vector<AchievementTexts> ways;
  if (badge) {
    for (const auto& [guid, achievement] : DataManager::Instance().GetAchievementAwardCollectible(*badge)) {
      const AchievementTexts way = TextsOf(guid, *achievement).value_or(secret);
      if (ways.empty() || ways.back() != way) ways.push_back(way);
    }
  }
  const std::string event = Localize("IDS_BADGE_OF_EVENT");
  if (ways.empty()) return hint.SetText(Localize("IDS_BADGE"), event);
  std::string text = ways.front().second;
  for (const auto& [title, description] : ways | std::views::drop(1))
    text += "\n\n<b>" + title + "</b>\n" + description;
  if (Engine::Contains(badge->UnlockOrigins, CollectOrigin::Event,
                       [](const auto& origin) { return origin->CollectOrigin; }))
    text += "\n\n" + event;
  hint.SetText(ways.front().first, text);
}

}  // namespace

void BadgeCell::Fill(BadgeCell& cell, int32_t iconIndex) {
  ShowPlayerBadge(*cell._badge, iconIndex, iconIndex);  // each of a colour, since all are his
  Explain(*cell._hint, DataManager::Instance().GetPlayerBadgeDataFromIconIndex(iconIndex).Get());
}

}  // namespace Zal
