#include "features/players/player_cards.h"

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/features/player_badge_data.h"
#include "engine/interface/layout_group.h"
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

// Others' badges don't give away what the player has yet to find out by himself.
void BadgeCell::Fill(BadgeCell& cell, int32_t iconIndex) {
  ShowPlayerBadge(*cell._badge, iconIndex, iconIndex);  // each of a colour, since all are his
  DataManager& data = DataManager::Instance();
  const auto badge = data.GetPlayerBadgeDataFromIconIndex(iconIndex);
  const auto earnedBy = badge ? data.GetAchievementAwardCollectible(*badge)
                              : Orvex::Dictionary<std::string, Ptr<AchievementV2Data>>();
  if (earnedBy.empty()) return cell._hint->SetText(Localize("IDS_BADGE"), Localize("IDS_BADGE_OF_EVENT"));
  cell._hint->SetText(Localize("IDS_PROFILE_BADGES_SECRET_TITLE"),
                      Localize("IDS_PROFILE_BADGES_SECRET_DESC"));
  for (const AchievementEntry& known : AchievementList::Make().Entries)
    if (earnedBy.Find(known.Guid)) cell._hint->SetText(known.Title, known.Description);
}

}  // namespace Zal
