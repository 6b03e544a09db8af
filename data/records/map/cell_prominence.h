// How a cell of the map is filled: the more places it has, the more creatures, raids and objects.
#pragma once
#include "data/records/record.h"

namespace Zal {

// The life of spawned creatures, in authored data and in live events alike.
struct ISpawnData {
  virtual ~ISpawnData() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual int32_t GetSpawnPeriodDuration() const = 0;  // in seconds
  virtual int32_t GetDinoAgePercentage() const = 0;    // the part of the period that a creature lives
};

struct SpawnData : Record, ISpawnData {
  int32_t SpawnPeriodDuration = 0;
  int32_t DinoAgePercentage = 0;

  bool IsValid(const std::string& errorPrefix) const override;
  int32_t GetSpawnPeriodDuration() const override { return SpawnPeriodDuration; }
  int32_t GetDinoAgePercentage() const override { return DinoAgePercentage; }

  void Describe(Fields& fields) override;
};

// Cells with so many places, both bounds included.
struct CellProminenceData : Record {
  int32_t MinPointAmount = 0;
  int32_t MaxPointAmount = 0;
  int32_t ShortRangeDinoPercentage = 0;  // the share of the places with a nearby creature
  int32_t MinShortRangeDinoAmount = 0;
  int32_t ActivePointContainingMapObject = 3;
  int32_t MaxRaidAmount = 99;

  void Describe(Fields& fields) override;
};

struct CellProminence : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_PROMINENCE";

  std::vector<CellProminenceData> CellProminenceList;
  Ptr<SpawnData> LongRangeSpawnData;
  Ptr<SpawnData> ShortRangeSpawnData;

  // The last entry, and an error, when no entry fits; none when the list is empty.
  const CellProminenceData* GetProminenceDataByPlayableLocationsCount(int32_t playableLocationsCount) const;

  void Describe(Fields& fields) override;
};
using CellProminenceWrapper = AuthoredObjectWrapper<CellProminence>;

}  // namespace Zal
