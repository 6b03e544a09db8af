/*
 * Turns the behaviours of an ability into pictures, a background and a shield overlay.
 * GenerateAbilityIcon picks the model's ability, and ProcessAbilityStaticData sets the
 * shield-destroying behaviours aside and has GetAndSortBehaviorIconData rank the rest, from whose
 * top AddPictures draws. Ranking works by using up: a behaviour claimed by one record is gone for
 * the records after it, so the order of the ranking list decides the outcome.
 */
#include "creatures/abilities/ability_icon_utils.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/behavior_instant_data.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "engine/core/contains.h"

namespace Zal {
namespace {

using Component = AbilityIconVisualComponent;
using Ranked = AbilityIconUtils::RankedBehavior;
using Ranking = std::vector<Ptr<BehaviorIconData>>;

// --- The order of behaviours

// Those that the ability ranks itself come first.
void AddOverridden(std::vector<Ranked>& ranked, std::vector<BehaviorItem> items, const Ranking& ranking) {
  // Lower priorities come first, and equal ones keep the ability's order: with 2, 0 and 2 the
  // second behaviour leads, then the first, then the third.
  std::ranges::stable_sort(items, {}, &BehaviorItem::OverrideIconPriority);
  for (const BehaviorItem& item : items) {
    const Ptr<BehaviorData> behavior = item.Behavior.GetNoWarning();
    const auto icon = std::ranges::find_if(
        ranking, [&](const auto& candidate) { return candidate->FindMatchBehavior(*behavior); });
    if (icon != ranking.end()) ranked.push_back({*icon, behavior});
  }
}

// A packet takes the first run that it stands for out of the behaviours.
void AddPacket(std::vector<Ranked>& ranked, std::vector<Ptr<BehaviorData>>& behaviors,
               const Ptr<BehaviorPacketIconData>& packet) {
  const size_t length = packet->BehaviorSet.size();
  // The run must be of neighbours, but earlier records may have taken out what stood between them:
  // from B, A, C a record that claims A leaves B, C, which a packet for B, C then matches.
  for (size_t start = 0; start + length <= behaviors.size(); start++) {
    const std::span<const Ptr<BehaviorData>> run(behaviors.data() + start, length);
    if (!AbilityIconUtils::FindMatchBehaviorPacketData(packet->BehaviorSet, run)) continue;
    ranked.push_back({packet, nullptr});
    // The span looks into the same vector whose elements erase_if moves about, so the comparison
    // needs a copy of its own.
    const std::vector<Ptr<BehaviorData>> drawn(run.begin(), run.end());
    std::erase_if(behaviors, [&drawn](const auto& behavior) { return Engine::Contains(drawn, behavior); });
    return;
  }
}

// Unlike a packet, a record here takes every behaviour that it matches, and each gets a rank of
// its own.
void AddMatching(std::vector<Ranked>& ranked, std::vector<Ptr<BehaviorData>>& behaviors,
                 const Ptr<BehaviorIconData>& icon) {
  std::erase_if(behaviors, [&](const auto& behavior) {
    if (!icon->FindMatchBehavior(*behavior)) return false;
    ranked.push_back({icon, behavior});
    return true;
  });
}

// --- The pictures

// An ability that does nothing else shows this as its main picture, and others have it on top.
void AddDestroyShield(Component& component, bool isOnlyBehavior, bool isPassive) {
  const Ptr<BehaviorDestroyShieldIconData> icon = DataManager::Instance().GetDestroyShieldIconData();
  if (!icon) return;
  if (!isOnlyBehavior) {
    component.DestroyShieldIcon = isPassive ? icon->DestroyShieldIconSquare : icon->DestroyShieldIconRound;
  } else if (icon->DestroyShieldIconSingle.IsValid()) {
    component.BehaviorIcons.push_back(icon->DestroyShieldIconSingle);
  }
}

const IconInfo* FindIconInfo(const Ranked& ranked) {
  if (ranked.Behavior) return ranked.Icon->FindIconInfo(*ranked.Behavior);
  const auto packet = ranked.Icon.As<BehaviorPacketIconData>();
  return packet ? &packet->IconInfo : nullptr;
}

void AddPictures(Component& component, const std::vector<Ranked>& ranked, bool isPassive) {
  // Ranks are counted, not pictures: of five entries, ranks 0 to 2 are tried, and if rank 1 has no
  // valid sprite, the icon gets two pictures and rank 3 doesn't move up.
  const size_t count = std::min(ranked.size(), Component::MAX_ICONS);
  for (size_t rank = 0; rank < count; rank++) {
    const IconInfo* const info = FindIconInfo(ranked[rank]);
    if (!info) continue;
    const int32_t index = static_cast<int32_t>(rank);
    const ImageLink sprite = info->GetSpriteWithRankingIndex(index);
    if (sprite.IsValid()) component.BehaviorIcons.push_back(sprite);
    // The first rank gives the background even when its sprite is invalid; if it has no info, the
    // background stays empty.
    if (rank == 0) component.Background = info->GetBackground(index, isPassive);
  }
}

void ProcessAbilityStaticData(Component& component, const Ptr<AbilityStaticData>& ability, bool isPassive) {
  if (!ability) return LogWrapper::LogError("Cannot generate icon for AbilityStaticData because it's null");
  std::vector<BehaviorItem> items;
  for (const BehaviorItem& item : ability->BehaviorList) {
    const Ptr<BehaviorData> behavior = item.Behavior.GetNoWarning();
    if (!behavior) {
      LogWrapper::LogError("BehaviorData is null in ability " + ability->DebugName +
                           " and will be skipped for the icon generation.");
    } else if (behavior.As<BehaviorEffectInstantDestroyShieldsData>()) {
      // When the shield is the only behaviour, items stays empty, so AddPictures adds neither a
      // picture nor a background to it.
      AddDestroyShield(component, ability->BehaviorList.size() == 1, isPassive);
    } else {
      items.push_back(item);
    }
  }
  AddPictures(component, AbilityIconUtils::GetAndSortBehaviorIconData(items), isPassive);
}

// The icon shows what the ability is while the creature is well.
Ptr<AbilityStaticData> ChooseAbility(const AbilityModel& model) {
  // The model's own ThresholdDisplay is passed over, so the icon doesn't change with the half that
  // counts now, while RevengeDisplay can still lead to another ability.
  if (const auto item = model.AbilityItem.As<ThresholdAbilityItem>()) {
    return item->GetAbility(ThresholdDisplay::Full, model.RevengeDisplay).GetNoWarning();
  }
  return model.GetAbility();
}

}  // namespace

std::vector<Ranked> AbilityIconUtils::GetAndSortBehaviorIconData(const std::vector<BehaviorItem>& items) {
  const Ranking ranking = DataManager::Instance().GetAbilityIconConcatenationRankingList();
  std::vector<Ptr<BehaviorData>> plain;
  std::vector<BehaviorItem> overridden;
  for (const BehaviorItem& item : items) {
    Ptr<BehaviorData> behavior = item.Behavior.GetNoWarning();
    if (!behavior || item.IgnoreInIconGenerator) continue;
    // -1 stands for no priority of its own; 0 is already an override.
    if (item.OverrideIconPriority == -1) {
      plain.push_back(std::move(behavior));
    } else {
      overridden.push_back(item);
    }
  }

  std::vector<Ranked> ranked;
  AddOverridden(ranked, std::move(overridden), ranking);
  for (const Ptr<BehaviorIconData>& icon : ranking) {
    if (plain.empty()) break;
    if (const auto packet = icon.As<BehaviorPacketIconData>()) {
      AddPacket(ranked, plain, packet);
    } else {
      AddMatching(ranked, plain, icon);
    }
  }
  return ranked;
}

bool AbilityIconUtils::FindMatchBehaviorPacketData(
    const std::vector<Ptr<IndividualBehaviorWithThresholdForPacket>>& packet,
    std::span<const Ptr<BehaviorData>> behaviors) {
  // Ranges of different length are never equal, and order counts: each place must match the
  // behaviour at its own position. A place whose record is missing fails the whole packet.
  return std::ranges::equal(packet, behaviors, [](const auto& place, const auto& behavior) {
    const auto icon = place->Behavior.GetNoWarning();
    return icon && icon->FindMatchBehavior(*behavior) && place->MatchWithConditions(*behavior);
  });
}

Ptr<Component> AbilityIconUtils::GenerateAbilityIcon(const AbilityModel& model) {
  // A passive without a behaviour does nothing.
  const bool isEmpty = model.Passive && !model.IsSwapIn && !model.Reactive && !model.IsCounterAttack &&
                       !model.IsOnEscape && (!model.AbilityItem || !model.Passive->Behavior.GetNoWarning());
  // A standalone passive has no item and none of the flags, so it gets an empty component here.
  // Further on, its null ability would be logged as an error.
  return isEmpty ? New<Component>() : GenerateAbilityIconForAbility(ChooseAbility(model), model.IsPassive());
}

Ptr<Component> AbilityIconUtils::GenerateAbilityIconForAbility(const Ptr<AbilityStaticData>& ability,
                                                               bool isPassive) {
  const auto component = New<Component>();
  ProcessAbilityStaticData(*component, ability, isPassive);
  return component;
}

}  // namespace Zal
