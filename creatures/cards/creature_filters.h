// By what lists of creatures can be narrowed. Whoever offers a filter keeps it: filters are told apart by
// identity.
#pragma once
#include "data/records/creatures/creature_bookmark.h"
#include "data/records/creatures/creature_class.h"

namespace Zal {

// A creature must pass one of the active filters of each kind.
enum class FilterKind { Class, Bookmark, Discount };

struct BaseCreatureFilter : Record {
  virtual FilterKind Kind() const = 0;
  // Whether the species does not pass.
  virtual bool isFiltered(const CreatureStaticData& species) const = 0;
};

// Passes classes that have an element in common with this one.
struct CreatureClassFilter : BaseCreatureFilter {
  CreatureClassFilter() = default;
  explicit CreatureClassFilter(DataLink<Zal::CreatureClass> creatureClass)
      : CreatureClass(std::move(creatureClass)) {}
  FilterKind Kind() const override { return FilterKind::Class; }
  bool isFiltered(const CreatureStaticData& species) const override;

  void Describe(Fields& fields) override;
  DataLink<Zal::CreatureClass> CreatureClass;
};

// Passes what the player has marked so.
struct CreatureBookmarkFilter : BaseCreatureFilter {
  CreatureBookmarkFilter() = default;
  explicit CreatureBookmarkFilter(DataLink<CreatureBookmark> bookmark)
      : CreatureBookMark(std::move(bookmark)) {}
  FilterKind Kind() const override { return FilterKind::Bookmark; }
  bool isFiltered(const CreatureStaticData& species) const override;

  void Describe(Fields& fields) override;
  DataLink<CreatureBookmark> CreatureBookMark;
};

// The highest discount on raising and fusing the player's creature at the moment, in percent; 0 for what he can't
// raise.
int32_t DiscountOf(const CreatureStaticData& species);

// Passes what has a discount at the moment.
struct CreatureDiscountFilter : BaseCreatureFilter {
  FilterKind Kind() const override { return FilterKind::Discount; }
  bool isFiltered(const CreatureStaticData& species) const override { return DiscountOf(species) <= 0; }
};

}  // namespace Zal
