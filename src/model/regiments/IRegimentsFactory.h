#pragma once
#include "base/Ptr.h"

namespace Diza {

class RegimentTemplate;
class StatefulRegiment;
struct ParsedRegimentTemplate;
struct ParsedStatefulRegiment;
struct Regiment;

/// Makes regiments from the records of the configuration and the user state.
class IRegimentsFactory {
public:
    virtual ~IRegimentsFactory() = default;
    virtual Ptr<RegimentTemplate> CreateRegimentTemplate(const ParsedRegimentTemplate& record) const = 0;
    /// Returns the given definition, after setting its unit type to that of its template.
    virtual Ptr<Regiment> CreateConfigRegiment(const Ptr<Regiment>& definition) const = 0;
    /// A regiment, template or upgrade set that the configuration lacks is an error.
    virtual Ptr<StatefulRegiment> CreateStatefulRegiment(const ParsedStatefulRegiment& record) const = 0;
};

}  // namespace Diza
