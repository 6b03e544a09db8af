/*
 * Keeps a goal's amount, and the notes needed to work it out, in the one progress map that it was
 * given.
 */
#include "backend/player/tally.h"

#include "data/records/features/requirement_data.h"

namespace Backend {

namespace {

constexpr std::string_view AMOUNT = Zal::AchievementV2RequirementParameters::REQUIREMENT_AMOUNT;
constexpr std::string_view PERIOD = "period";
constexpr std::string_view IN_PERIOD = "in period";
constexpr std::string_view EACH = "of ";

}  // namespace

int64_t Tally::Amount() const { return _progress.Get<int64_t>(AMOUNT); }
void Tally::Set(int64_t amount) { _progress[AMOUNT] = amount; }

// A new period starts from 0, but the amount keeps the best sum: 5 in one and 3 in the next leave
// 5.
void Tally::AddWithin(const std::string& period, int64_t amount) {
  const bool goesOn = _progress.Get<std::string>(PERIOD) == period;
  const int64_t sum = (goesOn ? _progress.Get<int64_t>(IN_PERIOD) : 0) + amount;
  _progress[PERIOD] = period;
  _progress[IN_PERIOD] = sum;
  AddBest(sum);
}

void Tally::AddEach(const std::string& one, int64_t amount, int64_t enough) {
  const std::string key = std::string(EACH) + one;
  const int64_t before = _progress.Get<int64_t>(key);
  // Whoever has enough was counted already. With enough at 3, going from 2 to 4 counts one, and
  // later calls nothing.
  if (before >= enough) return;
  _progress[key] = before + amount;
  if (before + amount >= enough) Add(1);
}

}  // namespace Backend
