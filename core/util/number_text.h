// Numbers as players read them: 1,250,000 in English, 1.250.000 in German.
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

// Those below ten thousand have no separators, and none has any before texts are loaded.
std::string TextOfNumber(int64_t number);

}  // namespace Zal
