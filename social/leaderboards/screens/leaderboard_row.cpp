#include "social/leaderboards/screens/leaderboard_row.h"

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "engine/interface/layout_element.h"
#include "social/rank_colour.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

namespace {

constexpr uint32_t UP = 0x7FE08A, DOWN = 0xF08A7A;
constexpr uint32_t PLATE = 0x4A6C94, OWN_PLATE = 0x5FA3D6, ELITE_PLATE = 0x7A5CB8;
constexpr float MARGIN = 16, RANK = 100, PICTURE = 92, SCORE = 230, MEDAL = 42;
constexpr float TEXT_LEFT = MARGIN + RANK + PICTURE + 20;

// Along the row, in its upper half, its lower half, or its middle.
void Stretch(Engine::Text& text, float middle, float right) {
  text.Rect().SetAnchors({0, middle}, {1, middle});
  text.Rect().SetPivot({0, 0.5f});
  text.Rect().SetAnchoredPosition({TEXT_LEFT, 0});
  text.Rect().SetSizeDelta({-TEXT_LEFT - right, 48});
}

void PutAtEdge(const Engine::Component& part, float edge, float middle, float place, Engine::Vector2 size) {
  Engine::RectTransform& rect = Engine::RectOf(part);
  rect.SetAnchors({edge, middle}, {edge, middle});
  rect.SetPivot({edge, 0.5f});
  rect.SetAnchoredPosition({place, 0});
  rect.SetSize(size);
}

}  // namespace

void LeaderboardRow::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("_rank", _rank);
  fields("_picture", _picture);
  fields("_icon", _icon);
  fields("_name", _name);
  fields("_line", _line);
  fields("_score", _score);
  fields("_medal", _medal);
  fields("_change", _change);
  fields("_rowButton", _rowButton);
}

void LeaderboardRow::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = HEIGHT;
  Engine::RectOf(*_plate).Stretch();
  PutAtEdge(*_rank, 0, 0.5f, MARGIN, {RANK - 10, 60});
  PutAtEdge(*_picture, 0, 0.5f, MARGIN + RANK, {PICTURE, PICTURE});
  PutAtEdge(*_icon, 0, 0.5f, MARGIN + RANK, {PICTURE, PICTURE});
  Stretch(*_name, 0.68f, SCORE + MARGIN);
  Stretch(*_line, 0.3f, SCORE + MARGIN);
  PutAtEdge(*_score, 1, 0.68f, -MARGIN - 8, {SCORE, 50});
  PutAtEdge(*_change, 1, 0.3f, -MARGIN - 8, {SCORE, 44});
  PutAtEdge(*_medal, 1, 0.68f, 0, {MEDAL, MEDAL});
  _medal->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  for (const auto& text : {_name, _line}) text->Alignment = Engine::TextAlignment::Left;
  for (const auto& text : {_score, _change}) text->Alignment = Engine::TextAlignment::Right;
  for (const auto& text : {_rank, _name, _line, _score, _change}) text->IsRaycastTarget = false;
  _rank->IsBold = _name->IsBold = true;
  _rank->FontSize = 40;
  _name->FontSize = 36;
  _line->FontSize = 28;
  _score->FontSize = 36;
  _change->FontSize = 28;
  Engine::RectOf(*_rowButton).Stretch();
  _rowButton->Owner().Add<Engine::Image>().SetAlpha(0);
  _rowButton->Owner().AddChild("Label").Add<Engine::Text>().SetText("");  // what lies below it says enough
}

void LeaderboardRow::OnEnabled() {
  _listeners.Add(_rowButton->Clicked, [this] {
    if (const auto tapped = _onTap) tapped();
  });
}

void LeaderboardRow::Show(const Entry& entry, std::function<void()> onTap) {
  _onTap = std::move(onTap);
  const LeaderboardEntry& standing = entry.Standing;
  MakeSurface(*_plate, Engine::Hex(entry.IsOwn ? OWN_PLATE : entry.IsElite ? ELITE_PLATE : PLATE));
  _plate->SetAlpha(entry.HasEnded ? 0.4f : 1);
  _rank->SetText(standing.IsRanked() ? TextOfNumber(standing.Rank) : "-");
  _rank->Colour = ColourOfRank(standing.Rank);
  _picture->Owner().SetActive(!entry.IsGuild);
  _icon->Owner().SetActive(entry.IsGuild && !entry.HasEnded);
  if (entry.IsGuild)
    _icon->Show(entry.IconId);
  else
    ShowPlayerBadge(*_picture, entry.IconId, entry.Id);
  _name->SetText(entry.HasEnded ? Localize("IDS_LEADERBOARD_ALLIANCE_ENDED") : entry.Name);
  _name->Colour = entry.IsOwn ? ColourOfRank(1) : Engine::Colour();
  _line->SetText(entry.Battles.empty() ? entry.Line
                                       : entry.Line + (entry.Line.empty() ? "" : " · ") + entry.Battles);
  ShowScore(entry);
  const int32_t change = standing.Differential;
  _change->SetText(change == 0 ? "" : (change > 0 ? "+" : "-") + TextOfNumber(std::abs(change)));
  _change->Colour = Engine::Hex(change > 0 ? UP : DOWN);
}

// Who isn't ranked has none here.
void LeaderboardRow::ShowScore(const Entry& entry) {
  const bool isRanked = entry.Standing.IsRanked();
  const std::string score = isRanked ? TextOfNumber(entry.Standing.Score) : "";
  _score->SetText(isRanked && !entry.Medal ? entry.ScoreSymbol + score : score);
  _medal->Owner().SetActive(isRanked && entry.Medal);
  if (!isRanked || !entry.Medal) return;
  constexpr float GAP = 8;
  Engine::RectOf(*_medal).SetAnchoredPosition({-MARGIN - 8 - _score->PreferredSize().X - GAP, 0});
  if (std::exchange(_shownMedal, entry.Medal) != entry.Medal) _medal->LoadImageFromBundle(*entry.Medal);
}

}  // namespace Zal
