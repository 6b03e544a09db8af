/*
 * Moves rights between those owned and those used, until the client settles them.
 */
#include "backend/player/social_resources.h"

#include "commands/social/social_resource_messages.h"

namespace Backend {

namespace {

bool TakeOne(std::map<std::string, int64_t>& rights, const std::string& id) {
  const auto found = rights.find(id);
  if (found == rights.end()) return false;
  // Entries never stay at 0, so that contains() in Use means that he has one.
  if (--found->second == 0) rights.erase(found);
  return true;
}

}  // namespace

bool SocialResources::Use(const std::string& id) {
  // Take comes last because it uses up the free one; an owned right goes first.
  const bool isFree = id == Zal::SocialResource::RENAME && !Owned.contains(id) && FreeOnes.Take(id);
  if (!isFree && !TakeOne(Owned, id)) return false;
  ++Used[id];
  return true;
}

void SocialResources::GiveBack(const std::string& id) {
  TakeOne(Used, id);
  ++Owned[id];
}

bool SocialResources::Settle(const std::string& id) { return TakeOne(Used, id) || TakeOne(Owned, id); }

}  // namespace Backend
