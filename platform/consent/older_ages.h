// Earlier versions of the game asked for the player's age with other kits. What he told them still holds: it is taken
// over once, and he isn't asked again.
#pragma once
#include "engine/files/folder.h"
#include "sdk/collections/storage_dictionary.h"

namespace Kestova {

struct OlderAges {
  // Of the first kit, which knew children and others.
  Engine::Folder Coppa;
  StorageDictionaryFactory CoppaStorage;
  // Of the second one, whose file reads as that of today.
  Engine::Folder AgeGate;

  // Into the compliance service's folder, before that begins. The second kit's word counts more. A file that can't be read
  // stays where it is.
  void TakeOver(Engine::Folder& compliance);
};

}  // namespace Kestova
