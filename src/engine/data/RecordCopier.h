#pragma once

#include "engine/data/Reflect.h"

namespace engine {

/// Copies described fields: records by value, records of several kinds deeply, assets shared. Where references lead is
/// the user's decision.
class RecordCopier {
public:
    virtual ~RecordCopier() = default;

    void CopyFields(const TypeDescription& type, const void* from, void* to);
    /// The copy of an Object that is a record; its class must be registered.
    Ptr<Object> CopyRecord(const Object& record);

protected:
    /// What a reference to this object becomes in the copy: itself unless it was copied too.
    virtual Object* CounterpartOf(Object* target) { return target; }

private:
    void CopyValue(const ValueType& type, const void* from, void* to);
};

}  // namespace engine
