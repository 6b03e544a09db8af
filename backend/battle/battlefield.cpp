#include "backend/battle/battlefield.h"

#include <algorithm>

namespace Backend {

Fighter& Battlefield::Add(int64_t account, int64_t seat, int32_t side,
                          const Engine::Ptr<Zal::Creature>& creature) {
  const auto id = static_cast<int32_t>(Fighters.size()) + 1;
  const auto place = std::ranges::count_if(Fighters, [side](const auto& one) { return one->Side == side; });
  Fighters.push_back(
      std::make_unique<Fighter>(Fighter::Place{id, account, seat, side, int32_t(place)}, creature));
  return *Fighters.back();
}

Fighter* Battlefield::Find(int64_t unitId) const {
  return unitId >= 1 && unitId <= std::ssize(Fighters) ? Fighters[unitId - 1].get() : nullptr;
}

std::vector<Fighter*> Battlefield::OnBoard() const {
  std::vector<Fighter*> found;
  for (const auto& fighter : Fighters) {
    if (fighter->IsOnBoard() && !fighter->IsDead()) found.push_back(fighter.get());
  }
  std::ranges::stable_sort(found, {}, &Fighter::Seat);
  return found;
}

std::vector<Fighter*> Battlefield::OnBoard(int32_t side) const {
  auto found = OnBoard();
  std::erase_if(found, [&](const Fighter* fighter) { return fighter->Side != side; });
  return found;
}

Fighter* Battlefield::OnSeat(int64_t seat) const {
  const auto fighting = OnBoard();
  const auto found = std::ranges::find(fighting, seat, &Fighter::Seat);
  return found == fighting.end() ? nullptr : *found;
}

std::vector<Fighter*> Battlefield::InHand(int64_t seat) const {
  std::vector<Fighter*> found;
  for (const auto& fighter : Fighters) {
    if (fighter->Seat == seat && fighter->IsInHand() && !fighter->IsDead()) found.push_back(fighter.get());
  }
  return found;
}

Battlefield Battlefield::Preview() const {
  Battlefield preview(Mode, 0);
  preview.Turn = Turn;
  preview._isPreview = true;
  for (const auto& fighter : Fighters) preview.Fighters.push_back(std::make_unique<Fighter>(*fighter));
  return preview;
}

bool Battlefield::HasBoss() const {
  return Mode == Zal::GameMode::Raid || Mode == Zal::GameMode::TourRaid ||
         Mode == Zal::GameMode::IOT_BOSS_BATTLE;
}

// The first one that the players meet.
Fighter* Battlefield::Boss() const {
  const auto boss = std::ranges::find(Fighters, 1, [](const auto& fighter) { return fighter->Side; });
  return HasBoss() && boss != Fighters.end() ? boss->get() : nullptr;
}

bool Battlefield::IsBeaten(int32_t side) const {
  if (const Fighter* boss = Boss(); boss && boss->Side == side) return boss->IsDead();
  return std::ranges::all_of(Fighters,
                             [&](const auto& fighter) { return fighter->Side != side || fighter->IsDead(); });
}

}  // namespace Backend
