#include "features/rewards/reward_board.h"

#include <algorithm>

#include "commands/creatures/creature.h"
#include "commands/rewards/resource_rewards.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/scene/template.h"
#include "features/rewards/reward_order.h"
#include "features/rewards/reward_view.h"
#include "session/player/player_save.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 260, HEIGHT = 336, GAP = 30;  // of a card, and between two
constexpr Engine::Vector2 ROOM{960, 1060};
constexpr float LARGEST = 1.2f, MIDDLE = 20;

int32_t ColumnsFor(size_t cards) {
  return cards < 5 ? (cards == 3 ? 3 : 2) : cards < 10 ? 3 : cards < 17 ? 4 : 5;
}

std::string ProgressOf(const Reward& reward) {
  const auto creature = CreatureOf(reward);
  if (!creature || creature->IsMaxLevel()) return "";
  return TextOfNumber(creature->Dna) + "/" + TextOfNumber(creature->GetCurrentNextMaxDnaAmount());
}

}  // namespace

void RewardBoard::Describe(Engine::Fields& fields) {
  fields("_light", _light);
  fields("_title", _title);
  fields("_cards", _cards);
  fields("_warningText", _warning);
}

void RewardBoard::ArrangeTemplate() {
  PutPart(Owner(), {0, -10}, {1000, 1500});
  PutPart(_light->Owner(), {0, MIDDLE}, {1700, 1700});
  PutPart(_title->Owner(), {0, 660}, {980, 110});
  PutPart(*_cards, {0, MIDDLE}, ROOM);
  PutPart(_warning->Owner(), {0, -600}, {940, 100});
  _light->Colour = Engine::Hex(0xFFC24A);
  _title->FontSize = 76;
  _title->IsBold = true;
  for (const auto& text : {_title, _warning->Owner().Get<Engine::Text>()})
    text->Alignment = Engine::TextAlignment::Centre;
}

RewardBoard::Card& RewardBoard::CardFor(const Engine::Ptr<Reward>& reward) {
  const auto resource = reward.As<ResourceReward>();
  const auto known = std::ranges::find_if(_all, [&](const Card& card) {
    const auto other = card.Reward.As<ResourceReward>();
    return resource && other && other->ResourceType == resource->ResourceType;
  });
  if (known != _all.end()) return *known;
  return _all.emplace_back(Card{Engine::Instantiate(Engine::Template<RewardCell>(), _cards.Get()), reward});
}

void RewardBoard::Show(const Reward::Rewards& rewards, RewardOrigin origin) {
  _warning->SetText(origin.Elsewhere ? Localize(origin.Elsewhere) : "");
  for (const Engine::Ptr<Reward>& reward : rewards) {
    CardFor(reward).Amount += AmountThatComes(*reward, origin);
    if (RewardLedger::AmountWithoutRoom(*reward, origin) > 0)
      _warning->SetTextFromLocKey(WarningFor(*reward, origin));
  }
  const bool isSomethingHis = std::ranges::any_of(_all, [](const Card& card) { return card.Amount > 0; });
  _title->SetText(Localize(isSomethingHis ? "IDS_PASS_REWARDS_COLLECTED" : "IDS_OVERFLOW_TITLE"));
  for (const Card& card : _all) {
    const auto resource = card.Reward.As<ResourceReward>();
    if (!resource || !resource->GetResource()) {
      card.Cell->Show(*card.Reward);
      continue;
    }
    card.Cell->Show(*resource->GetResource(), card.Amount);
    if (card.Amount < 1) card.Cell->ShowHeldBack("0");  // a picture alone looks like one of it
  }
  PlaceCards();
}

void RewardBoard::ShowProgress() {
  for (const Card& card : _all) card.Cell->AddLine(ProgressOf(*card.Reward));
}

// In rows that fill the room, with the last one in the middle.
void RewardBoard::PlaceCards() {
  const auto count = static_cast<int32_t>(_all.size()), columns = ColumnsFor(_all.size());
  const int32_t rows = (count + columns - 1) / columns;
  const Engine::Vector2 needed{float(columns) * (WIDTH + GAP), float(rows) * (HEIGHT + GAP)};
  const float scale = std::min({ROOM.X / needed.X, ROOM.Y / needed.Y, LARGEST});
  for (int32_t i = 0; i < count; i++) {
    const int32_t row = i / columns, inRow = std::min(columns, count - row * columns);
    const float x = float(i % columns) - float(inRow - 1) / 2, y = float(rows - 1) / 2 - float(row);
    RewardCell& cell = *_all[size_t(i)].Cell;
    cell.KeepLegible(scale);
    PutPart(cell.Owner(), {x * (WIDTH + GAP), y * (HEIGHT + GAP)}, {WIDTH, HEIGHT});
  }
  _cards->LocalScale = {scale, scale, 1};
}

Engine::Routine RewardBoard::Appear(std::function<bool()> isHurried) {
  constexpr float SECONDS = 0.3f, BETWEEN = 0.08f;
  const float end = SECONDS + BETWEEN * float(_all.size() - 1);
  for (float time = 0; time < end && !isHurried(); time += GetWorld().Clock.Delta()) {
    for (size_t i = 0; i < _all.size(); i++) {
      const float size = Easing::BackEaseOut(std::clamp((time - BETWEEN * float(i)) / SECONDS, 0.0f, 1.0f));
      _all[i].Cell->Owner().LocalScale = {size, size, 1};
    }
    co_await Engine::NextFrame();
  }
  for (const Card& card : _all) card.Cell->Owner().LocalScale = {1, 1, 1};
}

Engine::Routine RewardBoard::FlyTo(std::function<Engine::Vector3(const Reward& reward)> placeOf) {
  constexpr float SECONDS = 0.5f;
  for (Engine::SceneObject* const part : {&_light->Owner(), &_title->Owner(), &_warning->Owner()})
    part->SetActive(false);
  std::vector<std::pair<Engine::Vector3, Engine::Vector3>> ways;
  for (const Card& card : _all) ways.emplace_back(card.Cell->Owner().Position(), placeOf(*card.Reward));
  const std::function<void(float)> move = [this, ways](float progress) {
    for (size_t i = 0; i < _all.size(); i++) {
      Engine::SceneObject& cell = _all[i].Cell->Owner();
      cell.SetPosition(Engine::Lerp(ways[i].first, ways[i].second, progress));
      cell.LocalScale = Engine::Vector3(1, 1, 1) * (1 - progress);
    }
  };
  co_await Animate(SECONDS, Easing::QuadEaseIn, move);
}

}  // namespace Zal
