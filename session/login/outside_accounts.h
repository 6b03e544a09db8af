// The player's accounts at other services, with which he finds his game again on another device. No company is asked: they
// are kept in an encrypted file, which several devices on this machine can share (Folder), and chosen on the system's sheet.
// Each has a secret of its own that proves to the game's server whose it is. Main thread only.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/fields/fields.h"
#include "engine/tasks/task.h"

namespace Zal {

struct OutsideAccount {
  void Describe(Engine::Fields& fields);
  std::string Service;  // the identifier of its login method
  std::string Id, Name;
  // Nobody but the server sees it. It stays the same for good, since the server knows whoever has shown it once.
  std::string Secret;
  // The player has taken back that the game may use the account.
  bool IsWithdrawn = false;
};

class OutsideAccounts {
 public:
  // Where the file is; none: with the device's own files.
  std::string Folder;

  // Whether the player has an account there already.
  bool HasAny(std::string_view service) const;
  // Who is signed in on this device, or none.
  std::optional<OutsideAccount> UserOf(std::string_view service) const;
  // Lets the player choose one, or make one. Answers whether he did.
  Engine::Task<bool> SignIn(std::string service);
  void SignOut(std::string_view service);
  // Calls the account of whoever is signed in by this name from now on, so that he knows it among others.
  void NameUser(std::string_view service, const std::string& name);
  // On all devices: the game may use the account no more until the player signs in anew.
  void Withdraw(std::string_view service);

 private:
  std::string Path() const;
  std::vector<OutsideAccount> Load() const;
  void Save(const std::vector<OutsideAccount>& accounts) const;
};

}  // namespace Zal
