// What analytics hear of the trial isles. How their battles end is told with all others (analytics/battles).
#pragma once
#include "events/event.h"
#include "features/isles/isle.h"

namespace Zal {

struct IsleReports {
  // What all reports say of an isle, and of a place on it.
  static EventDelegate::Properties About(const Isle& isle);
  static EventDelegate::Properties About(const Isle& isle, const std::string& node);

  static void Open(const Isle& isle);
  // The player fights on it for the first time.
  static void Begin(const Isle& isle);
  static void PassNode(const Isle& isle, const std::string& node);
  // The node is empty for one that is revived elsewhere.
  static void Revive(const Isle& isle, const std::string& node, const std::string& species);
};

}  // namespace Zal
