// By which way the code came here: a function a line, the latest first.
#pragma once
#include <string>

namespace Kestova {

std::string PresentStackTrace();

}  // namespace Kestova
