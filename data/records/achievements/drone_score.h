// How well a player did with the drone.
#pragma once
#include "data/framework/record.h"
#include "map/forward.h"

namespace Zal {

enum class DroneScore : int32_t { Fail, Good, Great, Excellent, Outstanding };
EnumerationNames NamesOf(DroneScore);
// By how much of the DNA was won that a drone can bring.
DroneScore ScoreFor(int64_t dna, int64_t cap);

}  // namespace Zal
