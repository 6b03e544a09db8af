/*
 * Declares the framework's types without defining them, for headers that only point or refer to
 * them.
 */
#pragma once

namespace Zal {

struct AssetProperties;
struct AuthoredType;
struct Link;
struct Record;
class AssetIdentifier;
class AssetsManager;
class AuthoredDataSource;
class AuthoredObjectBase;
class RunningGame;
class TypeTokens;
template <class T>
struct AssetLink;
template <class T>
class AuthoredObjectWrapper;
template <class T>
struct DataLink;

}  // namespace Zal
