// The content bundles that clients download: each folder in the server's content is one, with its files as
// assets. Never changed once made: any thread may use it.
#pragma once
#include <map>
#include <string>

#include "base/json/json_value.h"
#include "engine/files/folder.h"

namespace Backend {

class ContentBundles {
 public:
  explicit ContentBundles(const Engine::Folder& content);

  // Another one when anything changes, also their address: clients keep the manifest as long as it stays the same.
  std::string Version(const std::string& address) const;
  // As clients read it. The bundles lie at this address.
  Orvex::JsonValue Manifest(const std::string& address) const;
  // The bytes of a bundle's file, as in "global.ab"; or none.
  const std::string* Find(const std::string& file) const;

 private:
  struct Bundle {
    std::string Bytes, Digest;
  };
  std::map<std::string, Bundle> _bundles;  // by file name
  std::string _digest;                     // of all of them
};

}  // namespace Backend
