#include "engine/device/permissions.h"

#include <utility>

namespace Engine {

PermissionStatus Permissions::Status(const std::string& name) const {
  const auto known = _statuses.find(name);
  return known == _statuses.end() ? PermissionStatus::NotRequested : known->second;
}

void Permissions::Request(const std::vector<std::string>& names, std::function<void()> answered) {
  bool mustWait = false;
  for (const std::string& name : names) {
    PermissionStatus& status = _statuses[name];
    if (status == PermissionStatus::NotRequested || status == PermissionStatus::Denied) {
      status = PermissionStatus::Pending;
    }
    mustWait |= status == PermissionStatus::Pending;
  }
  if (!mustWait) {
    if (answered) answered();
    return;
  }
  if (answered) _waiting.push_back(std::move(answered));
  if (UsualAnswer) {
    Answer(*UsualAnswer);
  } else {
    Requested.Raise();
  }
}

std::vector<std::string> Permissions::Pending() const {
  std::vector<std::string> pending;
  for (const auto& [name, status] : _statuses) {
    if (status == PermissionStatus::Pending) pending.push_back(name);
  }
  return pending;
}

void Permissions::Answer(PermissionStatus answer) {
  for (auto& [name, status] : _statuses) {
    if (status == PermissionStatus::Pending) status = answer;
  }
  for (const auto& answered : std::exchange(_waiting, {})) answered();
}

}  // namespace Engine
