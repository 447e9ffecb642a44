#pragma once
#include "base/Object.h"

namespace Diza {

class IDataMapper {
public:
    virtual ~IDataMapper() = default;
};

/// Turns a service's data into a view's data. An optional third type is the service, which the mapper can then use.
template <class TSource, class TTarget, class TService = void>
class DataMapper : public DataMapper<TSource, TTarget> {
public:
    explicit DataMapper(TService& service) : _service(service) {}

protected:
    TService& _service;
};

template <class TSource, class TTarget>
class DataMapper<TSource, TTarget, void> : public base::Object, public IDataMapper {
public:
    virtual TTarget MapData(TSource source) = 0;
};

}  // namespace Diza
