// Large numbers where there is little room, and parts of one: 12.3K, 1.25M, 2.5; in German 12,3 Tsd. What is shown is never
// more than there is.
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

// Those below ten thousand are written out.
std::string TextOfShortNumber(int64_t number);
// 250 is "2.5", 300 is "3".
std::string TextOfHundredths(int64_t hundredths);

}  // namespace Zal
