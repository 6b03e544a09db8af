// What players call the platform of a login method; its identifier for one that they don't know.
#pragma once
#include <string>

namespace Zal {

std::string NameOfLoginMethod(std::string_view identifier);

}  // namespace Zal
