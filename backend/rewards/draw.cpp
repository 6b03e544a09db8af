#include "backend/rewards/draw.h"

#include <algorithm>

#include "data/records/resources/reward_incubator_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"

namespace Backend {

using namespace Zal;
using Orvex::SeededRandom;

namespace {

class Drawing {
 public:
  explicit Drawing(SeededRandom& random, std::vector<std::string>* ways = nullptr)
      : _random(random), _ways(ways) {}

  void Add(const Ptr<RewardData>& reward, int64_t times) {
    if (times <= 0) return;
    AskHeld(reward, [&](RewardData& held) {
      const bool isKnown = AddAs<RewardList>(held, times) || AddAs<RewardListWeight>(held, times) ||
                           AddAs<RewardByLevel>(held, times) || AddAs<RewardSupplyDrop>(held, times) ||
                           AddIncubator<RewardIncubatorV2Data>(reward, times) ||
                           AddIncubator<RewardIncubatorData>(reward, times) || AddSingle(reward, times);
      // Tracks, and rewards for the end of a battle: their features choose among what they hold.
      if (!isKnown) LogWrapper::LogError("The reward " + held.DevName + " can't be given as a whole.");
      return 0;
    });
  }

  std::vector<Drawn> Result;

 private:
  template <class Kind>
  bool AddAs(RewardData& reward, int64_t times) {
    const auto* const kind = dynamic_cast<const Kind*>(&reward);
    if (kind) AddParts(*kind, times);
    return kind;
  }
  void AddParts(const RewardList& list, int64_t times) {
    for (const RewardItem& item : list.List) Follow(item.Reward.Guid, [&] { Add(item, times); });
  }
  void AddParts(const RewardListWeight& draw, int64_t times) {
    for (; times > 0; times--) {
      if (const WeightItem* const item = Choose(draw.WeightList))
        Follow(item->Reward.Guid, [&] { Add(item->Reward.Get(), 1); });
    }
  }
  void AddParts(const RewardByLevel& byLevel, int64_t times) { Add(byLevel.GetRewardData(), times); }
  void AddParts(const RewardSupplyDrop& drop, int64_t times) {
    if (drop.Dart) Follow(drop.Dart->Reward.Guid, [&] { Add(*drop.Dart, times); });
    Follow(drop.RareDrop.Guid, [&] { Add(drop.RareDrop.GetNoWarning(), times); });
  }
  void Add(const RewardItem& item, int64_t times) {
    Add(item.GetReward(), times * DrawAmount(item.Quantity.Get(), _random));
  }

  template <class AddNext>
  void Follow(const std::string& guid, const AddNext& add) {
    const size_t length = _way.size();
    _way += (_way.empty() ? "" : "-") + guid;
    add();
    _way.resize(length);
  }

  bool AddSingle(const Ptr<RewardData>& reward, int64_t amount) {
    if (!reward.As<SingleReward>()) return false;
    if (_ways) _ways->push_back(_way);
    const auto same = std::ranges::find(Result, reward, &Drawn::Reward);
    if (same == Result.end()) {
      Result.push_back({reward, amount});
    } else {
      same->Amount += amount;
    }
    return true;
  }

  // --- Incubators

  template <class Kind>
  bool AddIncubator(const Ptr<RewardData>& reward, int64_t times) {
    const Ptr<Kind> incubator = reward.As<Kind>();
    for (; incubator && times > 0; times--) {
      Drawing contents(_random);
      contents.Fill(*incubator);
      Result.push_back({reward, 1, std::move(contents.Result)});
    }
    return bool(incubator);
  }
  void Fill(const RewardIncubatorV2Data& incubator) {
    int64_t rest = ValueOf(incubator.TotalQuantity);
    for (const ByLevelGeneratorItem& item : incubator.RarityList) {
      const int64_t amount = ValueOf(item.Quantity);
      rest -= amount;
      Spread(item, amount + (Happens(item.ExtensionProbability) ? ValueOf(item.Extension) : 0));
    }
    if (incubator.CommonList) Spread(*incubator.CommonList, rest);
    for (const ByLevelCurrencyItem& item : incubator.CurrencyGuaranteed)
      Add(item.Reward.Get(), ValueOf(item.Amount));
    for (const CurrencyItemProbability& item : incubator.CurrencyProbability) {
      if (Happens(item.Probability)) Add(item.Reward.Get(), DrawAmount(item.Amount.Get(), _random));
    }
  }
  void Fill(const RewardIncubatorData& incubator) {
    int64_t rest = incubator.CardQuantity;
    for (const GeneratorItem& item : incubator.Generator) {
      rest -= item.MinAmount;
      Spread(item, item.MinAmount + (Happens(item.ExtensionProbability) ? item.ExtensionAmount : 0));
    }
    if (incubator.BaseGenerator) Spread(*incubator.BaseGenerator, rest);
    for (const ProbabilityItem& item : incubator.Currency) {
      const int32_t step = std::max(item.AmountStep, 1);
      const int32_t steps = std::max(item.MaxAmount - item.MinAmount, 0) / step;
      if (Happens(item.Probability))
        Add(item.Reward.Get(), item.MinAmount + _random.Next(0, steps + 1) * step);
    }
  }
  // Shares an amount of DNA among some creatures, of which each gets a part. On average, that is as large as players read in
  // the odds: the first creature comes by its weight and the others evenly, and their weights share out the DNA.
  void Spread(const GeneratorItemBase& item, int64_t amount) {
    const Ptr<RewardListWeight> list = item.CreatureList.GetNoWarning();
    std::vector<WeightItem> creatures = list ? list->WeightList : std::vector<WeightItem>();
    std::erase_if(creatures, [](const WeightItem& creature) { return creature.Weight <= 0; });
    const int32_t least = std::max(item.MinCreatureVariance, 1);
    const int64_t wanted = _random.Next(least, std::max(item.MaxCreatureVariance, least) + 1);
    const int64_t count = std::min<int64_t>({wanted, std::ssize(creatures), amount});
    double weights = 0;
    for (int64_t i = 0; i < count; i++) {
      const int64_t next =
          i == 0 ? Choose(creatures) - creatures.data() : _random.Next(int32_t(i), int32_t(creatures.size()));
      std::swap(creatures[i], creatures[next]);
      weights += creatures[i].Weight;
    }
    for (int64_t i = 0; i < count; i++) {
      const double share = creatures[i].Weight / weights;  // of what is left
      const double luck = 1 + std::min(0.5, 1 / share - 1) * (2 * _random.NextDouble() - 1);
      const auto part = static_cast<int64_t>(double(amount) * share * luck + _random.NextDouble());
      // 1 at least for each of the others
      const int64_t most = amount - (count - i - 1);
      const int64_t given = i == count - 1 ? amount : std::clamp<int64_t>(part, 1, most);
      Add(creatures[i].Reward.Get(), given);
      amount -= given;
      weights -= creatures[i].Weight;
    }
  }

  // None when nothing has a weight.
  const WeightItem* Choose(const std::vector<WeightItem>& items) {
    const auto place = DrawByWeight(items, &WeightItem::Weight, _random);
    return place ? &items[*place] : nullptr;
  }
  bool Happens(float probability) { return _random.NextDouble() < probability; }
  static int64_t ValueOf(const DataLink<ByPlayerLevel>& amount) {
    const Ptr<ByPlayerLevel> byLevel = amount.GetNoWarning();
    return byLevel ? byLevel->GetValue(0) : 0;
  }

  SeededRandom& _random;
  std::vector<std::string>* const _ways;
  std::string _way;
};

}  // namespace

std::vector<Drawn> Draw(const Ptr<RewardData>& reward, int64_t times, SeededRandom& random,
                        std::vector<std::string>* ways) {
  Drawing drawing(random, ways);
  drawing.Add(reward, times);
  return std::move(drawing.Result);
}

int64_t DrawAmount(const IQuantity* quantity, SeededRandom& random) {
  if (!quantity) return 1;
  const auto* const range = dynamic_cast<const Range*>(quantity);
  return range ? random.Next(range->Min, std::max(range->Min, range->Max) + 1) : quantity->GetValue(0);
}

}  // namespace Backend
