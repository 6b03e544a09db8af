// Whether the player has still to read, on this device, that the name he wanted was refused. Once he has, he may keep
// the one that he has.
#pragma once

namespace Zal {

struct NameRefusal {
  static bool MustBeTold();
  static void RememberThatItIsTold();
  // He wants another name.
  static void Forget();
};

}  // namespace Zal
