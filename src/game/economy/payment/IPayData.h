#pragma once

namespace game {

/// One entry of a price, such as an amount of gems or of a resource. Prices are lists of these; designers write them
/// into content.
class IPayData {
public:
    virtual ~IPayData() = default;
    /// The class that names the kind of the entry. Whoever deals with that kind deals with all classes derived from it.
    virtual const std::type_info& IdentificationType() const = 0;
    virtual std::string ToDebugLog() const = 0;
};

using PayList = std::vector<Ptr<IPayData>>;

}  // namespace game
